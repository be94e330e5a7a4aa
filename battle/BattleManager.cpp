#include "battle/BattleManager.h"

#include "core/save/BattleTempResourceManager.h"

REGISTER_COMPONENT(BattleManager) {}

bool BattleManager::CheckCheatMode() {
    bool isBossRush = battleType == BossChallengeDataBase::BattleType::BossRush;
    return isCheatMode && !isBossRush && !isDailyChallengeBattle;
}

BattleTempResourceManager& BattleManager::TempResourceManager() {
    static BattleTempResourceManager manager;
    return manager;
}

void BattleManager::StartBattle() {}
