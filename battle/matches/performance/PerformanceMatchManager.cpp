#include "battle/matches/performance/PerformanceMatchManager.h"

#include "battle/BattleManager.h"
#include "battle/matches/ChallengeMatchManager.h"
#include "core/save/BattleSceneEventHandler.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"

REGISTER_COMPONENT(PerformanceMatchManager) {}

void PerformanceMatchManager::OnStart() {
    BattleManager::OnBattleEnded.Add(this, &PerformanceMatchManager::OnBattleEnded);
}

void PerformanceMatchManager::OnDestroy() { ChallengeMatchManager::currentSubMatchIndex.reset(); }

void PerformanceMatchManager::OnBattleEnded(bool win) {
    int score = win ? BattleScoreChecker::S_SCORE : BattleScoreChecker::LOSE_SCORE;
    BattleManager::instance->battleScoreChecker.Score = score;
    BattleManager::TempResourceManager().lastBattleScore = score;
    ChallengeMatchManager::EndSubMatch(win);
    Ref<GameSaveData> save = GameSaveDataManager::Instance().currentGameSaveData;
    if (!win || !save) return;
    if (BattleManager::battleType == BattleManager::BattleType::Normal)
        save->GameStatData.SetPerformanceMatchCount(save->GameStatData.PerformanceMatchCount() + 1);
    BattleSceneEventHandler::OnCompletedFreeChallenge();
}
