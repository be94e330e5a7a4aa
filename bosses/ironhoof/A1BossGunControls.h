// Ironhoof's weapons. Each stands on a part, fires its guns on the controller's order and keeps the animator
// beside it in step with them.
#pragma once

#include "engine/Component.h"

class AimLine;
class Animator;
class BulletBase;
class GunBase;
class UnitPartLookTarget;

class A1BossGunControl : public Component {
public:
    // Switched off, it also breaks off the burst that it is firing.
    virtual void SetActive(bool state);

    void OnCreate() override;

protected:
    bool CanFire() const { return _activeState && object->IsActiveInHierarchy(); }
    Ref<GunBase> TakeOwnGun();

    Ref<Animator> _animator;

private:
    bool _activeState = true;
};

class A1BossArmGunControl : public A1BossGunControl {
public:
    void SetActive(bool state) override;
    void Fire();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnGunStartFire();
    void OnGunFireEnd();

    Ref<GunBase> _gun;
    Ref<AimLine> _aim;   // where it will shoot
    bool _isAiming = false;
    Ref<UnitPartLookTarget> _lookTargetComponent;
};

class A1BossMainGunControl : public A1BossGunControl {
public:
    Ref<GunBase> MainGunNormal, MainGunFast;
    Ref<UnitPartLookTarget> RefLookTargetComponent;   // turns faster while a shot charges

    void Fire(bool fastShoot);

    void OnCreate() override;

private:
    void OnGunStartPrepar();
    void OnGunStartFire();
};

class A1BossMissileLauncherControl : public A1BossGunControl {
public:
    void Fire();

    void OnCreate() override;

private:
    void OnFireBullet(Ref<BulletBase>);

    Ref<GunBase> _gun;
};
