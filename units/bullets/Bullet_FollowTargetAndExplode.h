#pragma once

#include "engine/tween/Curve.h"
#include "units/bullets/Homing.h"
#include "units/bullets/exploding/ExplodingBullet.h"

// A missile: turns toward its target, and hurts all enemies around the place where it ends, however it ends.
class Bullet_FollowTargetAndExplode : public Bullet_FireBall {
public:
    Curve followCurve;   // how much of the way it turns in 1/60 s, over the seconds of its flight

    void OnSetDefaultData() override;
    void OnFollowTarget() override { homing.Steer(*this, followCurve); }

private:
    Homing homing;
};
