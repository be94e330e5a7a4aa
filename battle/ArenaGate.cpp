#include "battle/ArenaGate.h"

#include "core/startup/SceneSwitchManager.h"
#include "engine/physics/Collider.h"
#include "player/PlayerStartPos.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(ArenaGate) { Field("bossIndex", &ArenaGate::bossIndex); }

void ArenaGate::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = other->object->GetAbove<UnitBase>();
    if (!unit || !unit->IsPlayerUnit()) return;
    constexpr float StepBack = 1.5f;
    PlayerStartPos::SetPlayerStartPos();
    // Who came back into the gate itself would be in the next battle at once.
    PlayerStartPos::playerStartPos -= object->Forward() * StepBack;
    SceneSwitchManager::LoadBattleScene(bossIndex);
}
