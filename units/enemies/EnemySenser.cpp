#include "units/enemies/EnemySenser.h"

#include "core/util/EngineExtensions.h"
#include "units/UnitBase.h"
#include "units/damage/CollisionCheckHelper.h"

#include <algorithm>

REGISTER_COMPONENT(EnemySenser) { Operation("SetIn", &EnemySenser::SetIn); }

void EnemySenser::SetIn(Ref<UnitBase> master) {
    _masterUnit = master;
    for (const Ref<CollisionCheckHelper>& trigger : object->GetAllBelow<CollisionCheckHelper>()) {
        trigger->OnTriggerEnterEvent.Add(this, &EnemySenser::OnEnter);
        trigger->OnTriggerExitEvent.Add(this, &EnemySenser::OnExit);
    }
}

void EnemySenser::OnEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other);
    if (!unit || unit->IsDead() || !_masterUnit->IsEnemyToUnit(unit)) return;
    if (std::ranges::find(InRangeUnitList, unit) != InRangeUnitList.end()) return;
    InRangeUnitList.push_back(unit);
    OnUnitEnter(unit);
}

void EnemySenser::OnExit(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other);
    if (!unit || std::erase(InRangeUnitList, unit) == 0) return;
    OnUnitExit(unit);
    if (InRangeUnitList.empty()) LostAllTarget();
}
