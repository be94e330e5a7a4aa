/*
 * Adds to the plain gun item what some guns do beside firing, through events hooked up in OnAwake.
 * They drive the weapon's animator or send a fired bullet after the first boss. The hooks are on
 * Gun alone, so a SecondGun would set off none of them.
 */
#include "skills/units/GunSkillUnits.h"

#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "engine/animation/Animator.h"
#include "units/UnitBase.h"
#include "units/bullets/Bullet_FollowTargetAndExplode.h"

REGISTER_COMPONENT(GrenadeSkillUnit) {}
REGISTER_COMPONENT(SinperSkillUnit) {}
REGISTER_COMPONENT(CannonSkillUnit) {}
REGISTER_COMPONENT(MissileSkillUnit) {}
REGISTER_COMPONENT(GatlinSkillUnit) {}
REGISTER_COMPONENT(BossCMissileSkillUnit) {}
REGISTER_COMPONENT(BossHurricanePikeSkillUnit) {}

static void SendAfterFirstBoss(Ref<BulletBase> bullet) {
    if (Ref<UnitBase> boss = BattleManager::FirstBoss()) bullet->SetTarget(boss);
}

void CannonSkillUnit::OnAwake() {
    Gun->OnBulletFired.Add(this, [this](Ref<BulletBase>) {
        // Checked at each shot, because the base class may find the animator only after OnAwake.
        if (WeaponAnimator) WeaponAnimator->SetTrigger("fire");
    });
}

void GatlinSkillUnit::OnAwake() {
    Gun->OnFireStarted.Add(this, [this] { SetFiring(true); });
    Gun->OnFireEnd.Add(this, [this] { SetFiring(false); });
}

void GatlinSkillUnit::StartWork() {
    GunItemSkillUnitBase::StartWork();
    // Comes after the base call, which may be what finds the animator.
    if (WeaponAnimator) WeaponAnimator->SetTrigger("prepare");
}

void GatlinSkillUnit::SetFiring(bool isFiring) {
    if (WeaponAnimator) WeaponAnimator->SetBool("firing", isFiring);
}

void BossCMissileSkillUnit::OnAwake() {
    Gun->OnBulletFired.Add(this, [](Ref<BulletBase> bullet) {
        if (bullet->GetType().Is<Bullet_FollowTargetAndExplode>()) SendAfterFirstBoss(bullet);
    });
}

void BossHurricanePikeSkillUnit::OnAwake() { Gun->OnBulletFired.Add(this, SendAfterFirstBoss); }
