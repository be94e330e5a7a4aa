#pragma once

#include "units/UnitBase.h"

// A ball of light. When the player strikes it, it becomes a destructive light that flies on from the blow.
class LightBall : public UnitBase {
public:
    float LightLifeTime = 5;   // seconds

    void Hit(const UnitDamageInfo& info) override;
    void DeadOver() override;
};
