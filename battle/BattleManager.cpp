#include "battle/BattleManager.h"

#include "battle/Battle0PlotController.h"
#include "core/config/GameConfig.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/save/BattleTempResourceManager.h"
#include "engine/Scenes.h"
#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(BattleManager) {}

bool BattleManager::CheckCheatMode() {
    bool isBossRush = battleType == BossChallengeDataBase::BattleType::BossRush;
    return isCheatMode && !isBossRush && !isDailyChallengeBattle;
}

void BattleManager::ClearData() {
    currentChallengeId = -1;
    battleType = BossChallengeDataBase::BattleType::Normal;
    nextWinPlotID = nextLosePlotID = -1;
    nextBossLevel = 1;
    hasUsedFirstAidKitItem = false;
    for (const auto& [id, battle] : GameConfig::BattleInfoDataDic()) battle->ClearSaveData();
}

BattleTempResourceManager& BattleManager::TempResourceManager() {
    static BattleTempResourceManager manager;
    return manager;
}

bool BattleManager::IsNovice() { return bool(Scenes::Find<Battle0PlotController>()); }

void BattleManager::StartBattle() {}

void BattleManager::AddBossUnit(Ref<UnitBase> boss) {
    if (std::ranges::find(BossUnitList, boss) == BossUnitList.end()) BossUnitList.push_back(boss);
}
void BattleManager::OnBossDead(Ref<UnitBase>) {}
void BattleManager::OnPlayerDead() {}
