#include "frontend/BattleResultRewardDetailPanel.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/util/CommonUtil.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(BattleResultRewardDetailPanel) {
    using Panel = BattleResultRewardDetailPanel;
    Field("battleName", &Panel::m_BattleNameText);
    Field("scoreTitle", &Panel::scoreTitleLabel);
    Field("score", &Panel::scoreLabel);
    Field("time", &Panel::timeLabel);
    Field("rookieIcon", &Panel::scoreRookieIcon);
    Field("basicFans", &Panel::basicFansCountLabel);
    Field("extraFans", &Panel::extraFansCountLabel);
    Field("basicGold", &Panel::basicGoldCountLabel);
    Field("extraGold", &Panel::extraGoldCountLabel);
    Field("continueButton", &Panel::continueButton);
    Field("countAudio", &Panel::countAudio);
    Field("goldAudio", &Panel::goldAudio);
    Field("scoreAudio", &Panel::scoreAudio);
}

static std::string TextOf(const std::string& key) { return L10NManager::GetCurrentL10NContentByKey(key); }
static void ShowField(const Ref<Label>& label, bool show) { label->object->Parent()->SetActive(show); }
static void Report(const std::string& event) {
    Service<Analytics>().Send(event, "Battle_" + std::to_string(BattleManager::currentChallengeId));
}

void BattleResultRewardDetailPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    continueButton->onClick.Add(this, [this] { hasContinued = true; });
}

void BattleResultRewardDetailPanel::OnShow() {
    BaseUIForm::OnShow();
    if (!BattleManager::TempResourceManager().isMatchLose) Report("Win");
    isHurried = hasContinued = false;
    continueButton->object->SetActive(false);
    StartRoutine(Present());
}

void BattleResultRewardDetailPanel::OnHide() {
    BaseUIForm::OnHide();
    needShow = isHurried = hasContinued = false;
}

void BattleResultRewardDetailPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    if (!IsShow() || hasContinued) return;
    PlayerInputManager::SetPlayerActionEnabled(false);   // the end of the scene's load switches them on
    if (PlayerInputManager::AnyKeyDown()) isHurried = true;
}

// --- What is written

void BattleResultRewardDetailPanel::WriteHeading() {
    const auto* battle = GameConfig::BattleInfoDataDic().Find(BattleManager::currentChallengeId);
    if (battle) {
        m_BattleNameText->SetText(TextOf((*battle)->name));
    } else {
        m_BattleNameText->SetText(BattleManager::IsTimedActivityBattle() ? "限时挑战" : TextOf("BattleRewardPanel.Title"));
    }
    scoreTitleLabel->SetText(TextOf(BattleManager::IsBossRush() ? "BattleRewardPanel.Labels.BossKilledCount"
                                                                : "BattleRewardPanel.Labels.BattleScore"));
}

void BattleResultRewardDetailPanel::WriteResult() {
    const BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    bool isEasy = gains.lastBattleScore == BattleScoreChecker::DIRIVA_SCORE;
    scoreRookieIcon->SetActive(isEasy);
    int time = isEasy ? 0 : static_cast<int>(gains.lastBattleTime * 1000);
    timeLabel->SetText(CommonUtil::GetMsTimeFormatString(time, static_cast<int>(timeLabel->size) / 2));
    timeLabel->object->SetActive(!isEasy);
    scoreLabel->SetText(BattleManager::IsBossRush()
                            ? std::to_string(gains.bossKilledCount) + "/" +
                                  std::to_string(BattleManager::nextChallengeIDList.size())
                            : BattleScoreChecker::GetResultStringByScore(gains.lastBattleScore));
}

void BattleResultRewardDetailPanel::ReportScore() const {
    std::string grade =
        BattleScoreChecker::GetResultStringByScore(BattleManager::TempResourceManager().lastBattleScore);
    Report("Score" + (grade.empty() ? "Diriva" : grade));
}

// --- The presentation

Routine BattleResultRewardDetailPanel::Present() {
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    WriteHeading();
    Sound::Post(countAudio);
    WriteResult();
    ReportScore();
    for (const Ref<Label>& label : {scoreLabel, timeLabel, basicFansCountLabel, extraFansCountLabel,
                                    basicGoldCountLabel, extraGoldCountLabel}) {
        ShowField(label, false);
    }
    co_await Reveal();
    co_await Count(basicFansCountLabel, gains.lastGetBasicFansCount, scoreAudio);
    co_await Count(extraFansCountLabel, gains.lastGetExtraFansCount, scoreAudio);
    co_await Count(basicGoldCountLabel, gains.lastGetBasicGold, goldAudio);
    co_await Count(extraGoldCountLabel, gains.TempPickedGold(), goldAudio);

    continueButton->object->SetActive(true);
    continueButton->Select();
    co_await Until([this] { return hasContinued; });
    // Before the gains are booked: what they open remembers whether the player may walk.
    PlayerInputManager::SetPlayerActionEnabled(true);
    gains.ApplyTempResourceToSaveData();
    Close();
    gains.ClearData(false);
}

Routine BattleResultRewardDetailPanel::Reveal() {
    constexpr float ScoreAt = 0.3f, TimeAt = 1, End = 1.5f;
    for (float passed = 0; passed < End && !isHurried; passed += Time::Delta()) {
        if (passed >= ScoreAt) ShowField(scoreLabel, true);
        if (passed >= TimeAt) ShowField(timeLabel, true);
        co_await NextFrame();
    }
    ShowField(scoreLabel, true);
    ShowField(timeLabel, true);
}

Routine BattleResultRewardDetailPanel::Count(Ref<Label> label, int amount, std::string sound) {
    constexpr float CountTime = 1;
    auto write = [label, amount](float part) {
        int value = static_cast<int>(static_cast<float>(amount) * part);
        label->SetText((amount < 0 ? "" : "+") + std::to_string(value));
    };
    isHurried = false;
    int playing = amount > 0 ? Sound::Post(sound) : 0;
    ShowField(label, true);
    for (float passed = 0; passed < CountTime && !isHurried; passed += Time::Delta()) {
        write(passed / CountTime);
        co_await NextFrame();
    }
    if (playing) Sound::Stop(playing);
    write(1);
    isHurried = false;
}
