/*
 * Carries bullets through the units they strike while keeping count of who has been hurt.
 * OnHitUnit filters out repeated contacts and hands each new unit to the virtual Hurt, where the
 * subclasses differ in how they deal damage. The list lasts until the bullet is reset or, for
 * Bullet_DarkLaser, until it bounces off a wall.
 */
#include "units/bullets/PathBullets.h"

#include "core/config/TagLayerConfig.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectFactory.h"
#include "units/UnitBase.h"
#include "units/damage/DamageManager.h"

#include <algorithm>

REGISTER_COMPONENT(Bullet_PathTarget) {}
REGISTER_COMPONENT(Bullet_DarkLaser) { Field("walls", &Bullet_DarkLaser::HitLayerMask); }
REGISTER_COMPONENT(Bullet_FollowTarget) { Field("followCurve", &Bullet_FollowTarget::followCurve); }
REGISTER_COMPONENT(Bullet_FollowTargetRena) {}

// --- Through everybody

void PiercingBullet::OnHitUnit(Ref<UnitBase> hitUnit) {
    BulletBase::OnHitUnit(hitUnit);
    // A bullet that passes through can meet the same unit again; only the first meeting gets as
    // far as Hurt.
    if (std::ranges::find(damagedList, hitUnit) != damagedList.end()) return;
    damagedList.push_back(hitUnit);
    Hurt(hitUnit);
}

void PiercingBullet::Hurt(Ref<UnitBase> unit) {
    DamageManager::DoDamage(DamageTo(unit).SetHitPosition(Position()));
}

void PiercingBullet::ResetToDefault() {
    BulletBase::ResetToDefault();
    // Otherwise a bullet used again would spare those it hurt in its last flight.
    ForgetHurtUnits();
}

// --- From wall to wall

void Bullet_DarkLaser::Hurt(Ref<UnitBase> unit) { DamageManager::DoDamage(DamageTo(unit)); }

void Bullet_DarkLaser::Move(float dealtTime) {
    // A bounce already sets the new place, so it takes the place of the step.
    if (!Bounce()) BulletBase::Move(dealtTime);
}

// Casts a ray over this frame's step and turns at the first hit tagged as an obstacle. Going (0,
// 0, 1) against a normal of (0, 0, -1), the laser leaves at (0, 0, -1). Returns false if nothing
// was in the way.
bool Bullet_DarkLaser::Bounce() {
    constexpr float OffTheWall = 0.1f;
    constexpr int RestingFrames = 2;
    Vec3 forward = object->Forward();
    float step = Speed() * Time::Delta();   // on scaled time, whatever the master's is
    for (const RayHit& hit : Physics::RaycastAll(Position(), forward, step, HitLayerMask)) {
        if (hit.collider->object->Tag() != TagLayerConfig::ObstacleTag) continue;
        Sound::Post("SFX_Legacy_Tvoff", object);
        if (Ref<EffectBase> wave = EffectFactory::CreateEffect("ShockWave")) {
            wave->object->SetPosition(hit.point);
            wave->object->SetForward(hit.normal);
        }
        ForgetHurtUnits();
        SetForward(forward - 2 * Dot(forward, hit.normal) * hit.normal);
        // Off the surface by 0.1, so that the next ray starts clear of this wall.
        object->SetPosition(hit.point + OffTheWall * hit.normal);
        FreezeDealtCount = RestingFrames;
        return true;
    }
    return false;
}

// --- After a target

void Bullet_FollowTarget::Hurt(Ref<UnitBase> unit) {
    // The hook sees the finished info, which lets the drone version make the hit critical.
    DamageManager::DoDamage(ForceChangeDamageInfo(DamageTo(unit).SetHitPosition(Position())));
}

void Bullet_FollowTargetRena::OnHitUnit(Ref<UnitBase> hitUnit) {
    Bullet_FollowTarget::OnHitUnit(hitUnit);
    TellOfHit(*hitUnit);
}
