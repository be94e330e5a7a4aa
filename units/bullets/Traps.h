// Bullets that lie where they were put and wait.
#pragma once

#include "units/bullets/BulletBase.h"

class TrapBase : public BulletBase {
public:
    void Init() override;
    void Move(float) override {}
};

// Slows the first enemy who steps in, and is gone.
class BulletTrap_SpiderNet : public TrapBase {
public:
    void DoBuffToTarget(Ref<UnitBase> target);

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
};
