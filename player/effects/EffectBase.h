#pragma once

#include "engine/Component.h"

// An effect that is taken from its pool and goes back by itself.
class EffectBase : public Component {
public:
    float LastTime = 2;   // seconds; 0 or less: until it is ended

    EffectBase& SetLifeTime(float time);
    EffectBase& SetToTarget(Ref<SceneObject> target, bool asChild = false);
    void Death();
};
