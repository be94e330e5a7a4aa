#pragma once

#include "engine/Component.h"

// Gives the unit above it mana when a destructive light flies through it.
class TouchLightReward : public Component {
public:
    Ref<SceneObject> FxObj;   // shown while it is ready
    float TriCD = 3;          // seconds until it is ready again

    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;

private:
    Routine CoolDown();

    bool isCoolingDown = false;
};
