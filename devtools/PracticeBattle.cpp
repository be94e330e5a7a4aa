#include "devtools/PracticeBattle.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Scenes.h"
#include "swordcasting/sword/SwordRecipes.h"

// The boss's row of that variant, or else its first.
static const BossFreeChallengeData* FindRow(int boss, int variant) {
    const BossFreeChallengeData* first = nullptr;
    for (const auto& [id, battle] : GameConfig::BattleInfoDataDic()) {
        const auto* row = dynamic_cast<const BossFreeChallengeData*>(battle.get());
        if (!row || row->bossIndex != boss) continue;
        if (row->challengeBattleIndex == variant) return row;
        if (!first) first = row;
    }
    return first;
}

bool PracticeBattle::Load() const {
    const std::string scene = "BattleScene_" + std::to_string(boss);
    if (!Scenes::Exists(scene)) return false;
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    saves.AutoGenerateTempSaveData();
    saves.currentGameSaveData->GamePlotData.GameDifficulty = isHard;
    SwordRecipes::GiveSwordOfStory(boss);

    if (const BossFreeChallengeData* row = FindRow(boss, variant)) {
        BattleManager::currentChallengeId = row->challengeId;
        BattleManager::battleType = row->challengeBattleType;
        BattleManager::nextBossLevel = row->bossStatusLevel;
        BattleManager::nextAudienceCount = row->audienceCount;
        BattleManager::nextWinPlotID = BattleManager::nextLosePlotID = row->unLockPlot;
    }
    BattleManager::challengeBattleIndex = variant;
    if (level >= 0) BattleManager::nextBossLevel = level;

    Ref<SceneLoading> loading = Scenes::Load("ArenaBase", true);
    loading->AddScene(scene);
    loading->Allow();
    return true;
}
