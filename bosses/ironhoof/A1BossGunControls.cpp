#include "bosses/ironhoof/A1BossGunControls.h"

#include "bosses/guns/CeaseFire.h"
#include "bosses/guns/GunBase.h"
#include "bosses/moves/AimLine.h"
#include "bosses/parts/UnitPartLookTarget.h"
#include "engine/animation/Animator.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"

REGISTER_COMPONENT(A1BossGunControl) {}
REGISTER_COMPONENT(A1BossArmGunControl) {}
REGISTER_COMPONENT(A1BossMainGunControl) {
    Field("normal", &A1BossMainGunControl::MainGunNormal);
    Field("fast", &A1BossMainGunControl::MainGunFast);
    Field("aim", &A1BossMainGunControl::RefLookTargetComponent);
}
REGISTER_COMPONENT(A1BossMissileLauncherControl) {}

void A1BossGunControl::OnCreate() { _animator = Get<Animator>(); }

void A1BossGunControl::SetActive(bool state) {
    _activeState = state;
    if (!state) CeaseFire(*object);
}

Ref<GunBase> A1BossGunControl::TakeOwnGun() {
    Ref<GunBase> gun = object->GetBelow<GunBase>();
    gun->SetMasterUnit(Get<UnitBase>());
    return gun;
}

// --- A gatling

void A1BossArmGunControl::OnCreate() {
    A1BossGunControl::OnCreate();
    _lookTargetComponent = Get<UnitPartLookTarget>();
    _aim = object->GetBelow<AimLine>(Which::All);
    _gun = TakeOwnGun();
    _gun->OnFireStarted.Add(this, &A1BossArmGunControl::OnGunStartFire);
    _gun->OnFireEnd.Add(this, &A1BossArmGunControl::OnGunFireEnd);
}

void A1BossArmGunControl::SetActive(bool state) {
    A1BossGunControl::SetActive(state);
    _lookTargetComponent->IsPause = !state;
    if (!state) OnGunFireEnd();
}

void A1BossArmGunControl::Fire() {
    if (!CanFire()) return;
    _gun->StartFire();
    _animator->SetTrigger("prepare");
    _isAiming = true;
}

void A1BossArmGunControl::OnGunStartFire() { _animator->SetBool("firing", true); }

void A1BossArmGunControl::OnGunFireEnd() {
    _animator->SetBool("firing", false);
    _isAiming = false;
    _aim->Hide();
}

// Whoever stands further away sees the bullets come.
void A1BossArmGunControl::OnUpdate() {
    constexpr float Reach = 4;   // units
    if (_isAiming) _aim->Show(_gun->Position(), _gun->Position() + _gun->object->Forward() * Reach);
}

// --- The main gun

void A1BossMainGunControl::OnCreate() {
    A1BossGunControl::OnCreate();
    for (const Ref<GunBase>& gun : {MainGunNormal, MainGunFast}) {
        gun->OnFirePreparing.Add(this, &A1BossMainGunControl::OnGunStartPrepar);
        gun->OnFireStarted.Add(this, &A1BossMainGunControl::OnGunStartFire);
    }
}

void A1BossMainGunControl::Fire(bool fastShoot) {
    if (CanFire()) (fastShoot ? MainGunFast : MainGunNormal)->StartFire();
}

void A1BossMainGunControl::OnGunStartPrepar() { RefLookTargetComponent->AddRoteSpdScaleTimed(2, 0.5f); }
void A1BossMainGunControl::OnGunStartFire() { _animator->SetTrigger("fire"); }

// --- The missiles

void A1BossMissileLauncherControl::OnCreate() {
    A1BossGunControl::OnCreate();
    _gun = TakeOwnGun();
    _gun->OnBulletFired.Add(this, &A1BossMissileLauncherControl::OnFireBullet);
}

void A1BossMissileLauncherControl::Fire() {
    if (CanFire()) _gun->StartFire();
}

void A1BossMissileLauncherControl::OnFireBullet(Ref<BulletBase>) { _animator->SetTrigger("fire"); }
