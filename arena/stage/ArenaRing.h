#pragma once

#include "engine/Component.h"

// Fills its object with children that stand round it in a ring, clockwise, and face its middle.
class ArenaRing : public Component {
public:
    Ref<SceneObject> part;   // a template; without one they are empty
    int count = 16;
    float radius = 20;
    float first = 0;   // degrees of yaw

    void OnCreate() override;
};
