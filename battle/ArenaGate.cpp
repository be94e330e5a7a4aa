#include "battle/ArenaGate.h"

#include "core/startup/SceneSwitchManager.h"
#include "engine/physics/Collider.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(ArenaGate) { Field("bossIndex", &ArenaGate::bossIndex); }

void ArenaGate::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = other->object->GetAbove<UnitBase>();
    if (unit && unit->IsPlayerUnit()) SceneSwitchManager::LoadBattleScene(bossIndex);
}
