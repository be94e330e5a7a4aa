#pragma once

#include "engine/Component.h"

// Switches another object on or off some time after its own start.
class DelaySetActive : public Component {
public:
    Ref<SceneObject> target;
    float delay = 2;   // seconds
    bool active = true;

    void OnStart() override;

private:
    void SetTargetActive();
};
