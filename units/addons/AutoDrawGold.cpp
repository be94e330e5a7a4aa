#include "units/addons/AutoDrawGold.h"

#include "core/util/EngineExtensions.h"
#include "props/PickableProp.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(AutoDrawGold) {
    Field("unit", &AutoDrawGold::ListenerTarget);
    Field("priority", &AutoDrawGold::OnDeadOverPriority);
    Field("force", &AutoDrawGold::OnDeadOverForceTrigger);
}

void AutoDrawGold::OnStart() {
    if (ListenerTarget) ListenerTarget->AddUnitEventListener(this);
}

void AutoDrawGold::OnDestroy() {
    if (ListenerTarget) ListenerTarget->RemoveUnitEventListener(this);
}

void AutoDrawGold::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    SetDrawToUnit(EngineExtensions::TryGetPickablePropFromCollider(other));
}

void AutoDrawGold::SetDrawToUnit(Ref<PickableProp> prop) {
    if (prop && prop->CouldBeDraw && !prop->FollowState()) prop->SetMoveToTarget(object);
}

UnitEventReturnInfo AutoDrawGold::OnUnitDeadOver() {
    object->SetActive(false);
    return {};
}
