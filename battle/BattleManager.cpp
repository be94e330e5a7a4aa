#include "battle/BattleManager.h"

#include "core/save/BattleTempResourceManager.h"

REGISTER_COMPONENT(BattleManager) {}

bool BattleManager::CheckCheatMode() {
    return isCheatMode && battleType != BossChallengeDataBase::BattleType::BossRush && !isDailyChallengeBattle;
}

BattleTempResourceManager& BattleManager::TempResourceManager() {
    static BattleTempResourceManager manager;
    return manager;
}

void BattleManager::StartBattle() {}
