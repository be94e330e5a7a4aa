#include "units/addons/AutoDrawGold.h"

#include "core/util/EngineExtensions.h"
#include "engine/Timers.h"
#include "props/PickableProp.h"
#include "skills/SkillManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(AutoDrawGold) {
    Field("unit", &AutoDrawGold::ListenerTarget);
    Field("reach", &AutoDrawGold::Reach);
    Field("priority", &AutoDrawGold::OnDeadOverPriority);
    Field("force", &AutoDrawGold::OnDeadOverForceTrigger);
}

void AutoDrawGold::OnStart() {
    if (!ListenerTarget) return;
    ListenerTarget->AddUnitEventListener(this);
    auto onChange = [this](Ref<SkillBase>) { FitReachSoon(); };
    ListenerTarget->SkillManager()->OnSkillAdded.Add(this, onChange);
    ListenerTarget->SkillManager()->OnSkillRemoved.Add(this, onChange);
    FitReachSoon();
}

// A new skill is announced before it can be found.
void AutoDrawGold::FitReachSoon() {
    Timers::After(
        0, [this] { object->SetLocalScale(One * Reach.GetValue(ListenerTarget)); }, this);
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
