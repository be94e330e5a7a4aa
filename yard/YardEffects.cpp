#include "yard/YardEffects.h"

#include "player/effects/EffectFactory.h"

void YardEffects::Show(const std::string& name, const Vec3& place, float seconds, Ref<SceneObject> parent) {
    Ref<EffectBase> effect = EffectFactory::CreateEffect(name);
    if (!effect) return;
    effect->object->SetPosition(place);
    effect->SetLifeTime(seconds);
    if (parent) effect->SetParent(parent);
}
