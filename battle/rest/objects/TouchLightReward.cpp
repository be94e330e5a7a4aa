#include "battle/rest/objects/TouchLightReward.h"

#include "engine/physics/Collider.h"
#include "player/effects/EffectBase.h"
#include "player/effects/EffectFactory.h"
#include "units/UnitBase.h"
#include "units/bullets/DestructionLight.h"

REGISTER_COMPONENT(TouchLightReward) {
    Field("effect", &TouchLightReward::FxObj);
    Field("cooldown", &TouchLightReward::TriCD);
}

void TouchLightReward::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    constexpr int Mana = 10;
    if (isCoolingDown || !other->object->GetAbove<DestructionLight>()) return;
    Ref<UnitBase> unit = object->GetAbove<UnitBase>();
    unit->statusBase.SetMpCur(unit->statusBase.MpCur() + Mana);
    if (auto glow = EffectFactory::CreateEffect("MpUp")) glow->SetToTarget(unit->object, true);
    StartRoutine(CoolDown());
}

Routine TouchLightReward::CoolDown() {
    isCoolingDown = true;
    FxObj->SetActive(false);
    co_await Seconds(TriCD);
    isCoolingDown = false;
    FxObj->SetActive(true);
}
