/*
 * Shows a mission mark for the lying sword and lets it go off when the sword is taken. ShowArrow
 * makes the mark and keeps it quiet; DoAction later plays the closing effect and sets off the
 * mark's own reaction.
 */
#include "props/kinds/PickablePropPlayerSword.h"

#include "core/templates/BattlePrefabRepertory.h"
#include "engine/physics/SphereCollider.h"
#include "player/effects/EffectFactory.h"
#include "units/addons/TriggerHelpers.h"

REGISTER_COMPONENT(PickablePropPlayerSword) {}

void PickablePropPlayerSword::ShowArrow() {
    if (!BattlePrefabRepertory::instance) return;
    MakeArrow(BattlePrefabRepertory::instance->missionMoveToHint, {-0.4f, -0.75f, 0});
    // The mark must not burst before the sword is taken.
    if (Ref<SphereCollider> reach = m_ArrowGo ? m_ArrowGo->Get<SphereCollider>() : nullptr) {
        reach->SetCenter(Zero);
        reach->SetRadius(0.01f);
    }
}

void PickablePropPlayerSword::DoAction(Ref<UnitBase> actionUnit) {
    PickableProp::DoAction(actionUnit);
    if (Ref<EffectBase> burst = EffectFactory::CreateEffect("MissionMoveDone")) {
        burst->object->SetPosition(Position());
        burst->object->SetRotation(NoRotation);
    }
    // With its collider shrunk in ShowArrow, the mark hardly notices anyone by itself, so its
    // trigger is called by hand.
    if (Ref<SetActiveOnTriggerEnter> mark = m_ArrowGo ? m_ArrowGo->Get<SetActiveOnTriggerEnter>() : nullptr) {
        mark->onTriggerEnter();
    }
}
