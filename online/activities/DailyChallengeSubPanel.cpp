#include "battle/BattleManager.h"
#include "battle/rest/RestRoomManager.h"
#include "core/config/GameConfig.h"
#include "core/save/CurrentPlot.h"
#include "core/save/DateManager.h"
#include "core/util/CommonUtil.h"
#include "engine/data/Format.h"
#include "engine/graphics/Camera.h"
#include "engine/services/CloudDatabase.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "frontend/battles/BattleLaunch.h"
#include "online/UmengManager.h"
#include "online/activities/Activities.h"
#include "online/activities/DailyActivityPanel.h"
#include "online/activities/RankingList.h"
#include "ui/framework/UIManager.h"
#include "ui/widgets/ScenePicture.h"

enum class StartButtonStatus { Locked = 0, Available = 1, NoneRemainTicket = 2 };

// One battle that the server picks for everybody, three tries a day, and the board of its best times.
class DailyChallengeSubPanel : public Component {
public:
    Ref<RankingList> board;
    Ref<Toggle> m_TodayToggle, m_YesterdayToggle;
    Ref<Button> m_StartChallengeButton, m_WatchAdButton;
    Ref<SceneObject> m_StartChallengeButtonGreyBg, m_BossInfoGameobject;
    Ref<Label> m_BossNameText;
    Ref<ScenePicture> m_BossImage;
    Ref<RawImage> m_YesterdayTop3ModelImage;
    std::string m_StartAudio;

    void OnCreate() override;
    void OnEnable() override;

private:
    static constexpr int OpeningPlot = 40;

    void Refresh();
    Routine UpdateBattleInfo();
    void UpdateChallengeButtonStatus();
    void SwitchToggle();
    Routine UpdateRankingList();
    void FilmRostrum();
    void OfferAnotherTry();
    void StartBattle();

    const BossFreeChallengeData* m_ChallengeData = nullptr;
    StartButtonStatus m_StartButtonStatus = StartButtonStatus::Locked;
    int64_t startTime = 0;   // of this challenge, Unix milliseconds
    Ref<Camera> rostrumCamera;
};

REGISTER_COMPONENT(DailyChallengeSubPanel) {
    using Page = DailyChallengeSubPanel;
    Field("board", &Page::board);
    Field("today", &Page::m_TodayToggle);
    Field("yesterday", &Page::m_YesterdayToggle);
    Field("startButton", &Page::m_StartChallengeButton);
    Field("watchAdButton", &Page::m_WatchAdButton);
    Field("grey", &Page::m_StartChallengeButtonGreyBg);
    Field("title", &Page::m_BossNameText);
    Field("opponent", &Page::m_BossInfoGameobject);
    Field("bossPicture", &Page::m_BossImage);
    Field("rostrumPicture", &Page::m_YesterdayTop3ModelImage);
    Field("startAudio", &Page::m_StartAudio);
}

void DailyChallengeSubPanel::OnCreate() {
    m_StartChallengeButton->onClick.Add(this, &DailyChallengeSubPanel::StartBattle);
    m_WatchAdButton->onClick.Add(this, &DailyChallengeSubPanel::OfferAnotherTry);
    m_YesterdayToggle->onChanged.Add(this, [this](bool) { SwitchToggle(); });
    DateManager::OnNextDayDelayEvent.Add(this, &DailyChallengeSubPanel::Refresh);
}

// Each time, since a page that is left stops waiting for the server.
void DailyChallengeSubPanel::OnEnable() {
    m_TodayToggle->SetOn(true);
    Refresh();
}

void DailyChallengeSubPanel::Refresh() {
    if (!object->IsActiveInHierarchy()) return;
    UpdateChallengeButtonStatus();
    SwitchToggle();
    StopRoutine("UpdateBattleInfo");
    StartRoutine(Activities::Ask(UpdateBattleInfo()), "UpdateBattleInfo");
}

Routine DailyChallengeSubPanel::UpdateBattleInfo() {
    m_ChallengeData = nullptr;
    m_BossNameText->SetText("......");
    m_BossImage->object->SetActive(false);
    m_StartChallengeButton->object->SetActive(false);
    const CloudReply reply = co_await TcbUtil::Cloud().Get(TcbUtil::serverCollection, "server");
    if (!TcbUtil::CheckTcbResult(reply) || reply.documents.empty()) co_return;

    const int id = static_cast<int>(reply.documents[0]["dailyChallengeId"].AsInt());
    startTime = reply.documents[0]["dailyChallengeStartTime"].AsInt();
    const auto* row = GameConfig::BattleInfoDataDic().Find(id);
    m_ChallengeData = row ? dynamic_cast<const BossFreeChallengeData*>(row->get()) : nullptr;
    if (!m_ChallengeData) co_return;
    m_StartChallengeButton->object->SetActive(true);
    m_BossImage->object->SetActive(true);
    m_BossImage->object->SetActive(m_BossImage->Show(m_ChallengeData->picturePath));
    const std::string name = UI::TextOf(m_ChallengeData->name);
    const std::string days = co_await TcbUtil::GetDailyChallengeDurationTime();
    m_BossNameText->SetText(Format("{0}   <size=30>{1}{2}</size>", name,
                                   UI::TextOf("DailyActivityPanel.Challenge.Duration"), days));
}

void DailyChallengeSubPanel::UpdateChallengeButtonStatus() {
    constexpr int Most = GamePlotData::DAILY_CHALLENGE_COUNT_MAX;
    const auto [tries, advertTries] = Activities::Saves().GetTodayRemainDailyChallengeCount();
    const bool isLocked = CurrentPlot().StoryPlotIndex() < OpeningPlot;
    m_StartButtonStatus = isLocked    ? StartButtonStatus::Locked
                          : tries > 0 ? StartButtonStatus::Available
                                      : StartButtonStatus::NoneRemainTicket;
    const bool isBought = !isLocked && tries > 0 && advertTries != Most;
    const std::string label = UI::TextOf("ChooseBattlePanel.Label.StartButton.UnLocked");
    m_StartChallengeButton->SetCaptionText(isBought ? label
                                                    : Format(UI::TextOf("DailyActivityPanel.Challenge.Tries"),
                                                             label, isLocked ? Most : tries, Most));
    m_StartChallengeButtonGreyBg->SetActive(m_StartButtonStatus != StartButtonStatus::Available);
    m_WatchAdButton->object->SetActive(!isLocked && tries <= 0 && advertTries > 0);
}

void DailyChallengeSubPanel::SwitchToggle() {
    m_YesterdayTop3ModelImage->object->SetActive(m_YesterdayToggle->IsOn());
    CanvasGroup::Of(*m_BossInfoGameobject).alpha = m_YesterdayToggle->IsOn() ? 0 : 1;   // keeps its scene
    if (m_YesterdayToggle->IsOn()) FilmRostrum();
    StopRoutine("UpdateRankingList");
    StartRoutine(Activities::Ask(UpdateRankingList()), "UpdateRankingList");
}

Routine DailyChallengeSubPanel::UpdateRankingList() {
    board->Clear();
    if (m_YesterdayToggle->IsOn()) {
        board->Show(co_await TcbUtil::GetDailyChallengeYesterdayTop100PlayerInfo());
        co_await RealSeconds(0.5);   // at the change of day the winners have yet to dress
        FilmRostrum();
    } else {
        const TcbUtil::Rows rows = co_await TcbUtil::GetDailyChallengeTop100PlayerInfo();
        if (board->Show(rows).row || rows.empty()) co_return;
        board->Append(co_await TcbUtil::GetDailyChallengeLeaderboardSelfInfo());
    }
}

// The steps are filmed with the winners: they are there also when nobody has won.
void DailyChallengeSubPanel::FilmRostrum() {
    if (!RestRoomManager::instance) return;
    if (rostrumCamera) return rostrumCamera->DrawNow();
    Ref<SceneObject> rostrum = RestRoomManager::instance->GetRostrumModel()->Parent();
    m_YesterdayTop3ModelImage->SetTexture(CommonUtil::GenerateRenderTextureByModelPerspectively(
        rostrum, rostrum, 760, 500, {0, 2.8f, 11}, {3.2f, 180, 0}, false, 20, false, false, false));
    rostrumCamera = rostrum->GetBelow<Camera>();
}

void DailyChallengeSubPanel::OfferAnotherTry() {
    auto grant = [self = Ref(this)] {
        Activities::Saves().UpdateTodayRemainDailyChallengeWatchAdCount();
        if (self) self->Refresh();
    };
    ConfirmWatchAdPanel::Offer(AdVideoType::DailyChallenge, grant,
                               {.content = "ConfirmPanel.WatchAd.DailyChallengeCount.Desc"});
}

void DailyChallengeSubPanel::StartBattle() {
    UpdateChallengeButtonStatus();
    if (m_StartButtonStatus == StartButtonStatus::Locked)
        return Activities::Hint("Hint.DailyChallenge.StartBattle.Locked");
    if (m_StartButtonStatus == StartButtonStatus::NoneRemainTicket)
        return Activities::Hint("Hint.DailyChallenge.StartBattle.NoRemainCount");
    Ref<DailyActivityPanel> form = UIManager::Instance()->GetUIForm<DailyActivityPanel>();
    if (!m_ChallengeData || form->IsPlayingAnimation()) return;

    BattleLaunch::Choose(*m_ChallengeData);
    if (!BattleLaunch::HasScenes(*m_ChallengeData)) return Activities::Hint("ChooseBattlePanel.Hint.NoScene");
    BattleManager::battleType = m_ChallengeData->challengeBattleType;
    BattleManager::nextWinPlotID = CurrentPlot().StoryPlotIndex();
    BattleManager::isDailyChallengeBattle = true;
    BattleManager::dailyChallengeStartTime = startTime;
    BattleManager::isWeaken = false;
    UmengManager::SendEvent("DailyChallengeBattle");
    Activities::Saves().UpdateTodayRemainDailyChallengeCount();
    form->CloseForBattle();
    BattleLaunch::TakeLift(*m_ChallengeData, m_StartAudio);
}
