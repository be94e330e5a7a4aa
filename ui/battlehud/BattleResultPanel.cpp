#include "ui/battlehud/BattleResultPanel.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/util/CommonUtil.h"
#include "engine/data/Format.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(BattleResultPanel) {
    Field("timeView", &BattleResultPanel::battleTimeGO);
    Field("resultView", &BattleResultPanel::battleResultGO);
    Field("time", &BattleResultPanel::battleTimeLabel);
    Field("kills", &BattleResultPanel::bossKilledCountText);
    Field("finishTime", &BattleResultPanel::FinishTimeText);
    Field("grade", &BattleResultPanel::EvaluateText);
    Field("gold", &BattleResultPanel::RewardsText);
    Field("rookieIcon", &BattleResultPanel::EvaluateRookieIcon);
}

void BattleResultPanel::OnUpdate() {
    constexpr int HundredthsSize = 90;
    if (!BattleManager::instance || !battleTimeGO->IsActive()) return;
    battleTimeLabel->SetText(
        CommonUtil::GetMsTimeFormatString(BattleManager::GetCurrentRecordTimeMs(), HundredthsSize));
}

void BattleResultPanel::ShowTime() {
    battleResultGO->SetActive(false);
    battleTimeGO->SetActive(true);
}

void BattleResultPanel::ShowResult() {
    constexpr float OfHundredths = 0.6f;
    const BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    bossKilledCountText->object->Parent()->SetActive(BattleManager::IsBossRush());
    bossKilledCountText->SetText(Format("{0}/{1}", gains.bossKilledCount,
                                        static_cast<int>(BattleManager::nextChallengeIDList.size())));

    int score = BattleManager::instance->battleScoreChecker.Score;
    bool wasEasy = score == BattleScoreChecker::DIRIVA_SCORE;
    EvaluateRookieIcon->SetActive(wasEasy);
    FinishTimeText->SetText(
        CommonUtil::GetMsTimeFormatString(wasEasy ? 0 : BattleManager::GetCurrentRecordTimeMs(),
                                          Truncate(FinishTimeText->size * OfHundredths)));
    EvaluateText->SetText(BattleScoreChecker::GetResultStringByScore(score));
    RewardsText->SetText(Format("{0:N0}", gains.TempPickedGold()));
    battleResultGO->SetActive(true);
    battleTimeGO->SetActive(false);
}
