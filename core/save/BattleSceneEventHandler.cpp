#include "core/save/BattleSceneEventHandler.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"

REGISTER_COMPONENT(BattleSceneEventHandler) {}

using BattleType = BossChallengeDataBase::BattleType;

void BattleSceneEventHandler::OnStart() {
    BattleManager::OnBattleEnded.Add(this, &BattleSceneEventHandler::OnBattleEnded);
}

static void GoOnWithStory(GamePlotData& plot, int plotId) {
    if (BattleManager::battleType == BattleType::Normal) plot.SetStoryPlotIndex(plotId);
}

void BattleSceneEventHandler::OnBattleEnded(bool isWin) {
    BattleManager& battle = *BattleManager::instance;
    // The second stage is still to come.
    if (battle.isBoss13StageOne && isWin) return;
    battle.battleScoreChecker.CheckResult();
    if (!GameSaveDataManager::Instance().currentGameSaveData) return;   // the scene was started by itself
    GameSaveData& save = *GameSaveDataManager::Instance().currentGameSaveData;
    if (!isWin) {
        GoOnWithStory(save.GamePlotData, BattleManager::nextLosePlotID);
        return;
    }
    save.GameStatData.SetBossKilledCount(save.GameStatData.BossKilledCount() + 1);
    OnCompletedFreeChallenge();
    GoOnWithStory(save.GamePlotData, BattleManager::nextWinPlotID);
    save.GamePlotData.isPerformanceWithGoldRewardInRestroomAvailable = true;
}

void BattleSceneEventHandler::OnCompletedFreeChallenge() {
    GamePlotData& plot = CurrentPlot();
    BossCompleteSaveData* best = plot.FindBossCompleteData(BattleManager::currentChallengeId);
    if (!best) return;
    best->CompleteScore = std::max(best->CompleteScore, BattleManager::instance->battleScoreChecker.Score);
    int time = BattleManager::GetCurrentRecordTimeMs();
    if (BattleManager::battleType == BattleType::BossRush) {
        // More bosses count more than time.
        int killed = BattleManager::TempResourceManager().bossKilledCount;
        if (killed < best->bossKilledCount) return;
        if (killed > best->bossKilledCount) {
            best->bossKilledCount = killed;
            best->CompleteTimeMs = time;
            return;
        }
    } else if (BattleManager::CheckCheatMode()) {
        return;
    }
    if (!best->HasTime() || time < best->CompleteTimeMs) best->CompleteTimeMs = time;
}
