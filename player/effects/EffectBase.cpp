#include "player/effects/EffectBase.h"

REGISTER_COMPONENT(EffectBase) {}

EffectBase& EffectBase::SetLifeTime(float time) {
    LastTime = time;
    return *this;
}

EffectBase& EffectBase::SetToTarget(Ref<SceneObject> target, bool asChild) {
    object->SetPosition(target->Position());
    object->SetRotation(target->Rotation());
    if (asChild) object->SetParent(target);
    return *this;
}

void EffectBase::Death() { object->Destroy(); }
