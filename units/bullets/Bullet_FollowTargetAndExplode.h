#pragma once

#include "engine/tween/Curve.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/Homing.h"

// A missile: turns toward its target, and hurts all enemies around the place where it ends, however it ends.
class Bullet_FollowTargetAndExplode : public BulletBase {
public:
    float ExplosionRange = 1.5f;
    Curve followCurve;   // how much of the way it turns in a frame, over the seconds of its flight

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnSetDefaultData() override;
    void OnFollowTarget() override { homing.Steer(*this, followCurve); }
    void DeadAction() override;

private:
    Homing homing;
};
