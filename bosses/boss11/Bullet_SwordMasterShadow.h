#pragma once

#include "bosses/guns/GunBase.h"
#include "units/bullets/BulletBase.h"

class AimLine;

// A shadow of the sword master. It watches the player for a while, raises its blade, and dashes through the
// place where he stood then.
class Bullet_SwordMasterShadow : public BulletBase {
public:
    float timeToAttack = 0;   // seconds of watching; the gun sets it
    Ref<Animator> figureAnimator;
    Ref<AimLine> aim;
    std::string dashAudio;

    Bullet_SwordMasterShadow() { PassObstacle = PassUnit = customMove = true; }

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void SetBirth() override;
    void DeadAction() override;
    void OnDeadOver() override;
    void OnEnable() override;

private:
    Routine DelayStartAttack();
    Vec3 EndOfDash(const Vec3& through) const;
    void DashTo(const Vec3& end);
    void MasterUnit_OnDeadOver(Ref<UnitBase> unit);

    RoutineHandle aiming;
};

// Its shadows glide from the gun to the muzzle.
class SwordMasterShadowGun : public GunBase {
public:
    float timeToAttack = 0;

    void FireBullet(int index) override;
};
