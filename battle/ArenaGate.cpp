#include "battle/ArenaGate.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/physics/Collider.h"
#include "player/PlayerStartPos.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(ArenaGate) { Field("battle", &ArenaGate::battle); }

void ArenaGate::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = other->object->GetAbove<UnitBase>();
    if (!unit || !unit->IsPlayerUnit()) return;
    const auto* entry = GameConfig::BattleInfoDataDic().Find(battle);
    const auto* next = entry ? dynamic_cast<const BossFreeChallengeData*>(entry->get()) : nullptr;
    if (!next) return;
    Choose(*next);
    constexpr float StepBack = 1.5f;
    PlayerStartPos::SetPlayerStartPos();
    // Who came back into the gate itself would be in the next battle at once.
    PlayerStartPos::playerStartPos -= object->Forward() * StepBack;
    SceneSwitchManager::LoadBattleScene(next->battleSceneIndex);
}

// The story goes on with the first victory; afterwards it is a challenge.
void ArenaGate::Choose(const BossFreeChallengeData& next) {
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    int story = saves.currentGameSaveData ? saves.currentGameSaveData->GamePlotData.StoryPlotIndex() : 0;
    bool isPassed = next.unLockPlot < story / 10 * 10;
    BattleManager::battleType =
        isPassed ? BattleManager::BattleType::Challenge : BattleManager::BattleType::Normal;
    BattleManager::nextLosePlotID = story;
    BattleManager::nextWinPlotID = isPassed ? story : next.unLockPlot / 10 * 10 + 10;

    BattleManager::currentChallengeId = next.challengeId;
    BattleManager::challengeBattleIndex = next.challengeBattleIndex;
    BattleManager::specialMode = BattleManager::SpecialMode::Normal;
    BattleManager::nextBossLevel = next.bossStatusLevel;
    BattleManager::nextAudienceCount = next.audienceCount;
    BattleManager::fansIdList = next.fixedFans;
    BattleManager::isDefaultSwordAndSkin = next.isDefaultSwordAndSkin;
    BattleManager::hasUsedFirstAidKitItem = BattleManager::isDailyChallengeBattle = false;
    BattleManager::isWeaken = saves.currentGameSaveData && saves.IsChallengeWeaken(next.challengeId);
}
