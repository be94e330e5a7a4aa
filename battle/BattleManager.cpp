#include "battle/BattleManager.h"

#include "battle/Battle0PlotController.h"
#include "core/save/BattleTempResourceManager.h"
#include "engine/Scenes.h"

REGISTER_COMPONENT(BattleManager) {}

bool BattleManager::CheckCheatMode() {
    bool isBossRush = battleType == BossChallengeDataBase::BattleType::BossRush;
    return isCheatMode && !isBossRush && !isDailyChallengeBattle;
}

BattleTempResourceManager& BattleManager::TempResourceManager() {
    static BattleTempResourceManager manager;
    return manager;
}

bool BattleManager::IsNovice() { return bool(Scenes::Find<Battle0PlotController>()); }

void BattleManager::StartBattle() {}
