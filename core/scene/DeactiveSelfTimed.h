#pragma once

#include "engine/Component.h"

// Switches its object off some time after it was switched on.
class DeactiveSelfTimed : public Component {
public:
    float LimitTime = 1;   // seconds

    void OnEnable() override { timer = 0; }
    void OnUpdate() override;

private:
    float timer = 0;
};
