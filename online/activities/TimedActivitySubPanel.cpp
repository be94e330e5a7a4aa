#include "online/activities/TimedActivitySubPanel.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/save/CurrentPlot.h"
#include "core/util/CommonUtil.h"
#include "engine/Scenes.h"
#include "engine/data/Format.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/CloudDatabase.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/text/Label.h"
#include "frontend/battles/BattleLaunch.h"
#include "online/EaQiroManager.h"
#include "online/activities/Activities.h"
#include "online/activities/DailyActivityPanel.h"
#include "online/activities/RankingList.h"
#include "online/activities/TimedActivityCup.h"
#include "online/activities/TimedActivityQQPanel.h"
#include "swordcasting/BackpackData.h"
#include "ui/framework/UIManager.h"
#include "ui/rewards/GetRewardsPanel.h"

REGISTER_COMPONENT(TimedActivitySubPanel) {
    using Page = TimedActivitySubPanel;
    Field("startButton", &Page::m_StartBattleButton);
    Field("firstPassButton", &Page::m_FirstPassButton);
    Field("getTicketButton", &Page::m_GetTicketButton);
    Field("redeemButton", &Page::m_RedeemButton);
    Field("receiveButton", &Page::m_ReceiveButton);
    Field("cupButton", &Page::m_GetCupButton);
    Field("descriptionButton", &Page::m_DescriptionButton);
    Field("code", &Page::m_RedeemInputField);
    Field("dates", &Page::m_TimeLabel);
    Field("status", &Page::m_ActivityStatusLabel);
    Field("tries", &Page::m_ChallengeTimesLabel);
    Field("bestTime", &Page::m_BestTimeLabel);
    Field("rank", &Page::m_CurrentRankLabel);
    Field("winnerNames", &Page::m_WinCupNameLabels);
    Field("grey", &Page::m_StartButtonGrayObject);
    Field("winners", &Page::m_PlayerNameGroup);
    Field("whileRunning", &Page::m_ButtonGroup);
    Field("description", &Page::m_DescriptionObject);
    Field("board", &Page::board);
}

static constexpr const char* RaceName = "timedActivity01";   // of its dates and its codes on the server

Task<std::optional<TimedActivitySubPanel::Times>> TimedActivitySubPanel::GetTimeInfoAsync() {
    const CloudReply reply = co_await TcbUtil::Cloud().Get(TcbUtil::serverCollection, RaceName);
    if (!reply.code.empty()) Activities::Hint(UI::TextOf("TimedActivity.LoadFailed") + reply.code);
    if (reply.documents.empty()) co_return std::nullopt;
    const DateTime now = co_await CommonUtil::GetNetworkDateTimeAsync();
    co_return Times{DateTime::FromUnixMs(reply.documents[0]["startTime"].AsInt()),
                    DateTime::FromUnixMs(reply.documents[0]["endTime"].AsInt()), now};
}

void TimedActivitySubPanel::OnCreate() {
    m_StartBattleButton->onClick.Add(this, &TimedActivitySubPanel::OnStartBattleButtonClick);
    m_FirstPassButton->onClick.Add(this, &TimedActivitySubPanel::OnReceiveFirstPassRewardButtonClick);
    m_GetCupButton->onClick.Add(this, &TimedActivitySubPanel::OnGetCupButtonClick);
    // Not the page's routine: a code is spent also when the page is left before the answer.
    m_RedeemButton->onClick.Add(this, [this] { Routines::Start(OnRedeemButtonClick()); });
    m_ReceiveButton->onClick.Add([] { UIManager::Instance()->ShowUIForm<TimedActivityQQPanel>(); });
    m_GetTicketButton->onClick.Add(this, &TimedActivitySubPanel::GetCode);
    m_GetTicketButton->object->SetActive(Activities::CanGetCodes());
    m_DescriptionButton->onClick.Add(
        this, [this] { m_DescriptionObject->SetActive(!m_DescriptionObject->IsActiveInHierarchy()); });
}

void TimedActivitySubPanel::OnEnable() {
    for (const Ref<Button>& button : {m_ReceiveButton, m_GetCupButton}) button->object->SetActive(false);
    for (const Ref<SceneObject>& group : {m_PlayerNameGroup, m_ButtonGroup}) group->SetActive(false);
    for (const Ref<Label>& label : {m_TimeLabel, m_ActivityStatusLabel, m_BestTimeLabel, m_CurrentRankLabel})
        label->SetText("");
    RefreshChallengeTimes();
    StartRoutine(Activities::Ask(RefreshData()));
}

void TimedActivitySubPanel::RefreshChallengeTimes() {
    const int tries = CurrentPlot().timedActivity01ChallengeTimes;
    m_ChallengeTimesLabel->SetText(UI::TextOf("TimedActivity.Tries") +
                                   Format(tries > 0 ? "{0}" : "<color=red>{0}</color>", tries));
    m_StartButtonGrayObject->SetActive(tries <= 0);
}

Routine TimedActivitySubPanel::RefreshData() {
    const std::optional<Times> times = co_await GetTimeInfoAsync();
    if (!times) co_return m_ActivityStatusLabel->SetKey("TimedActivity.NotStarted");
    m_TimeLabel->SetText(Format(UI::TextOf("TimedActivity.Dates"), times->start.Month(), times->start.Day(),
                                times->end.Month(), times->end.Day()));
    const bool hasEnded = times->now > times->end;
    if (!times->IsRunning())
        m_ActivityStatusLabel->SetKey(hasEnded ? "TimedActivity.Ended" : "TimedActivity.NotStarted");
    m_ButtonGroup->SetActive(times->IsRunning());
    const GamePlotData& plot = CurrentPlot();
    m_FirstPassButton->object->SetActive(plot.timedActivity01FirstPass &&
                                         !plot.timedActivity01FirstPassRewardReceived);
    co_await RefreshLeaderBoard(hasEnded);
}

Routine TimedActivitySubPanel::RefreshLeaderBoard(bool hasEnded) {
    constexpr int LastRankWithPrize = 20, LastRankShown = 9999;
    const TcbUtil::Rows rows = co_await TcbUtil::GetNormalBattleLeaderboardTop100PlayerInfo(ChallengeId);
    TcbUtil::OwnEntry own = board->Show(rows);
    if (!own.row && !rows.empty()) {
        own = co_await TcbUtil::GetNormalBattleLeaderboardSelfInfo(ChallengeId);
        board->Append(own);
    }
    selfRank = own.row && own.rank != 0 ? own.rank : NoRank;
    const int fractionSize = static_cast<int>(m_BestTimeLabel->size * 0.6f);
    m_BestTimeLabel->SetText(UI::TextOf("TimedActivity.BestTime") +
                             CommonUtil::GetMsTimeFormatString(own.row ? own.row->time : -1, fractionSize));
    const std::string rank = selfRank > LastRankShown ? "9999+" : std::to_string(selfRank);
    m_CurrentRankLabel->SetText(UI::TextOf("Ranking.Rank") +
                                (selfRank == NoRank ? UI::TextOf("TimedActivity.NoRank") : rank));
    if (!hasEnded) co_return;

    m_PlayerNameGroup->SetActive(true);
    // It asks for a number at which the publisher can reach the winner, who reads only a shared server's.
    m_ReceiveButton->object->SetActive(selfRank <= LastRankWithPrize && !Activities::HasOwnCodes());
    m_GetCupButton->object->SetActive(selfRank <= 3 && selfRank != CurrentPlot().timedActivity01Rank);
    for (size_t i = 0; i < m_WinCupNameLabels.size(); ++i)
        m_WinCupNameLabels[i]->SetForeignText(i < rows.size() ? rows[i].userName : "");
}

// Its row gives everybody the same sword and the same fans.
void TimedActivitySubPanel::OnStartBattleButtonClick() {
    GamePlotData& plot = CurrentPlot();
    if (plot.timedActivity01ChallengeTimes <= 0) return Activities::Hint("TimedActivity.NoTries");
    Ref<DailyActivityPanel> form = UIManager::Instance()->GetUIForm<DailyActivityPanel>();
    if (form->IsPlayingAnimation()) return;
    const BossChallengeDataBase& race = **GameConfig::BattleInfoDataDic().Find(ChallengeId);
    BattleLaunch::Choose(race);
    if (!BattleLaunch::HasScenes(race)) return Activities::Hint("ChooseBattlePanel.Hint.NoScene");
    BattleManager::isWeaken = false;
    BattleManager::nextWinPlotID = BattleManager::nextLosePlotID = plot.StoryPlotIndex();
    --plot.timedActivity01ChallengeTimes;
    form->CloseForBattle();
    BattleLaunch::Load(race);
}

void TimedActivitySubPanel::GetCode() {
    if (Activities::HasOwnCodes()) return Activities::EnterOwnCode(*m_RedeemInputField, RaceName);
    EaQiroManager::OpenActivityDetailById(BuildSettings::Text("operateActivity"));
}

Routine TimedActivitySubPanel::OnRedeemButtonClick() {
    constexpr int TriesOfCode = 3;
    const Ref<TimedActivitySubPanel> self(this);
    const int slot = GameSaveDataManager::CurrentSaveIndex();
    m_RedeemButton->SetInteractable(false);
    const bool isTaken = co_await Activities::UseGiftCode(m_RedeemInputField->Text(), RaceName);
    if (isTaken) {
        Activities::Saves().ChangeSlot(
            slot, [](GamePlotData& plot) { plot.timedActivity01ChallengeTimes += TriesOfCode; });
        Activities::Hint("TimedActivity.Redeemed");
    }
    if (!self) co_return;
    if (isTaken) m_RedeemInputField->Clear();
    m_RedeemButton->SetInteractable(true);
    RefreshChallengeTimes();
}

void TimedActivitySubPanel::OnReceiveFirstPassRewardButtonClick() {
    if (std::exchange(CurrentPlot().timedActivity01FirstPassRewardReceived, true)) return;
    m_FirstPassButton->object->SetActive(false);
    Activities::Award({{GetRewardsPanel::GOLD_ID, 10'000}, {BackpackData::NANO_PAINT_ID, 5}});
}

void TimedActivitySubPanel::OnGetCupButtonClick() {
    if (selfRank > 3) return;
    CurrentPlot().timedActivity01Rank = selfRank;
    for (const Ref<TimedActivityCup>& cup : Scenes::FindAll<TimedActivityCup>()) cup->RefreshCupState();
    Activities::Hint(Format("TimedActivity.Cup{0}", selfRank));
    m_GetCupButton->object->SetActive(false);
    Activities::Saves().SaveData(false);
}
