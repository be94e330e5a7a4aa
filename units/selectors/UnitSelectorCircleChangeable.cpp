#include "units/selectors/UnitSelectorCircleChangeable.h"

#include "engine/physics/Collider.h"
#include "units/UnitBase.h"
#include "units/damage/CollisionCheckHelper.h"

REGISTER_COMPONENT(UnitSelectorCircleChangeable) {
    Field("radius", &UnitSelectorCircleChangeable::BiggestRadius);
    Field("curve", &UnitSelectorCircleChangeable::RadiusCurve);
    Field("width", &UnitSelectorCircleChangeable::SelectorRadius);
}

void UnitSelectorCircleChangeable::OnInit() {
    for (const Ref<CollisionCheckHelper>& relay : ColliderList) {
        defaultScale.push_back(relay->object->LocalScale());
    }
}

void UnitSelectorCircleChangeable::SelectorStart() {
    UnitSelector::SelectorStart();
    StopRoutine("Spread");   // of a run that was begun anew
    StartRoutine(Spread(), "Spread");
}

Routine UnitSelectorCircleChangeable::Spread() {
    float time = 0;   // scaled
    do {
        time += ::Time::StepLength;
        CurrentRadius = RadiusCurve.At(time / SelectLastTime) * BiggestRadius;
        for (size_t i = 0; i < ColliderList.size(); ++i) {
            if (!ColliderList[i]) continue;
            ColliderList[i]->object->SetLocalScale({2 * CurrentRadius, defaultScale[i].y, 2 * CurrentRadius});
        }
        co_await PhysicsStep();
    } while (time <= SelectLastTime);
}

bool UnitSelectorCircleChangeable::UnitTriggerCondition(Ref<UnitBase> unit) {
    return UnitSelector::UnitTriggerCondition(unit) && IsInCircleWaveRange(unit);
}

bool UnitSelectorCircleChangeable::IsInCircleWaveRange(Ref<UnitBase> unit) const {
    constexpr float BodyShare = 0.7f;   // of a body's box that counts
    if (SelectorRadius > CurrentRadius) return true;
    float distance = Length(Flat(unit->Position() - Position()));
    if (Ref<Collider> body = unit->Get<Collider>()) {
        distance += Length(Flat(body->WorldBounds().extent)) * BodyShare;
    }
    return distance >= CurrentRadius - SelectorRadius;
}

void UnitSelectorCircleChangeable::ResetSelf() {
    UnitSelector::ResetSelf();
    for (size_t i = 0; i < defaultScale.size(); ++i) {
        if (ColliderList[i]) ColliderList[i]->object->SetLocalScale(defaultScale[i]);
    }
}
