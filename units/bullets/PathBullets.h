// Bullets that fly on through what they strike. Their templates want "passUnit": true, "hitUnitOnce": false.
#pragma once

#include "engine/Layers.h"
#include "engine/tween/Curve.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/Homing.h"
#include "units/bullets/RenaBullet.h"

// Hurts each enemy once in a flight.
class PiercingBullet : public BulletBase {
public:
    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void ResetToDefault() override;

protected:
    virtual void Hurt(Ref<UnitBase> unit);
    void ForgetHurtUnits() { damagedList.clear(); }   // they may be hurt again

private:
    std::vector<Ref<UnitBase>> damagedList;
};

class Bullet_PathTarget : public PiercingBullet {};

// Is thrown back by walls, and may then strike everybody again. Its template wants "passObstacle" too.
class Bullet_DarkLaser : public PiercingBullet {
public:
    LayerMask HitLayerMask{0};   // that throw it back

    void Move(float dealtTime) override;

protected:
    void Hurt(Ref<UnitBase> unit) override;

private:
    bool Bounce();
};

// Turns toward its target as it flies.
class Bullet_FollowTarget : public PiercingBullet {
public:
    Curve followCurve;   // how much of the way it turns in 1/60 s, over the seconds of its flight

    virtual UnitDamageInfo ForceChangeDamageInfo(UnitDamageInfo info) { return info; }

    void OnSetDefaultData() override { homing.Restart(); }
    void OnFollowTarget() override { homing.Steer(*this, followCurve); }

protected:
    void Hurt(Ref<UnitBase> unit) override;

private:
    Homing homing;
};

class Bullet_FollowTargetRena : public Bullet_FollowTarget, public RenaBullet {
public:
    UnitDamageInfo ForceChangeDamageInfo(UnitDamageInfo info) override { return ForceCritical(info); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
};
