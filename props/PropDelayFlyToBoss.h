#pragma once

#include "engine/Component.h"

// Tosses its prop up, and a moment later sends it to a boss.
class PropDelayFlyToBoss : public Component {
public:
    float Power = 10;                      // upward, units a second
    float RandomPowerPositionRadius = 1;   // how far off the middle it is pushed, which makes it spin
    float DelayTime = 1;

    void OnStart() override;

private:
    Routine FlyToBoss();
};
