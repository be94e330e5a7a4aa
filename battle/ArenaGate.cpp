#include "battle/ArenaGate.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/physics/Collider.h"
#include "player/PlayerStartPos.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(ArenaGate) { Field("bossIndex", &ArenaGate::bossIndex); }

void ArenaGate::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = other->object->GetAbove<UnitBase>();
    if (!unit || !unit->IsPlayerUnit()) return;
    ChooseBattle();
    constexpr float StepBack = 1.5f;
    PlayerStartPos::SetPlayerStartPos();
    // Who came back into the gate itself would be in the next battle at once.
    PlayerStartPos::playerStartPos -= object->Forward() * StepBack;
    SceneSwitchManager::LoadBattleScene(bossIndex);
}

// The usual one against that boss, with its level, its audience and what the first win brings.
void ArenaGate::ChooseBattle() const {
    BattleManager::ClearData();
    for (const auto& [id, entry] : GameConfig::BattleInfoDataDic()) {
        const auto* battle = dynamic_cast<const BossFreeChallengeData*>(entry.get());
        if (!battle || battle->bossIndex != bossIndex) continue;
        BattleManager::currentChallengeId = id;
        BattleManager::nextBossLevel = battle->bossStatusLevel;
        BattleManager::nextAudienceCount = battle->audienceCount;
        return;
    }
}
