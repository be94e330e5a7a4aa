#include "units/bullets/PathBullets.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/effects/EffectFactory.h"
#include "units/DamageManager.h"
#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(Bullet_PathTarget) {}
REGISTER_COMPONENT(Bullet_DarkLaser) { Field("walls", &Bullet_DarkLaser::HitLayerMask); }
REGISTER_COMPONENT(Bullet_FollowTarget) { Field("followCurve", &Bullet_FollowTarget::followCurve); }
REGISTER_COMPONENT(Bullet_FollowTargetRena) {}
REGISTER_COMPONENT(Bullet_ToxinBall) { Field("poison", &Bullet_ToxinBall::poisonPrefab); }

// Whether the unit was not in the list, where it is now.
static bool Enlist(std::vector<Ref<UnitBase>>& units, Ref<UnitBase> unit) {
    if (std::find(units.begin(), units.end(), unit) != units.end()) return false;
    units.push_back(unit);
    return true;
}

// --- Through everybody

void Bullet_PathTarget::OnHitUnit(Ref<UnitBase> hitUnit) {
    BulletBase::OnHitUnit(hitUnit);
    if (!Enlist(damagedList, hitUnit)) return;
    UnitDamageInfo info;
    FillDamage(info, hitUnit);
    DamageManager::DoDamage(info.SetHitPosition(Position()));
}

void Bullet_PathTarget::ResetToDefault() {
    BulletBase::ResetToDefault();
    damagedList.clear();
}

// --- From wall to wall

void Bullet_DarkLaser::OnHitUnit(Ref<UnitBase> hitUnit) {
    BulletBase::OnHitUnit(hitUnit);
    if (!Enlist(damagedList, hitUnit)) return;
    UnitDamageInfo info;
    FillDamage(info, hitUnit);
    DamageManager::DoDamage(info);
}

void Bullet_DarkLaser::ResetToDefault() {
    BulletBase::ResetToDefault();
    damagedList.clear();
}

void Bullet_DarkLaser::Move(float dealtTime) {
    if (!Bounce()) BulletBase::Move(dealtTime);
}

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
        damagedList.clear();
        SetForward(forward - 2 * Dot(forward, hit.normal) * hit.normal);
        object->SetPosition(hit.point + OffTheWall * hit.normal);
        FreezeDealtCount = RestingFrames;
        return true;
    }
    return false;
}

// --- After a target

void Bullet_FollowTarget::OnFollowTarget() {
    if (!TargetUnit) return;
    Vec3 way = TargetUnit->AttachPoints.Chest->Position() - Position();
    runTime += Time::Delta();   // scaled
    if (way == Zero) return;
    object->SetRotation(Slerp(object->Rotation(), LookRotation(way), Clamp01(followCurve.At(runTime))));
}

void Bullet_FollowTarget::OnHitUnit(Ref<UnitBase> hitUnit) {
    BulletBase::OnHitUnit(hitUnit);
    if (!Enlist(damagedList, hitUnit)) return;
    UnitDamageInfo info;
    FillDamage(info, hitUnit);
    info.SetHitPosition(Position());
    DamageManager::DoDamage(ForceChangeDamageInfo(info));
}

void Bullet_FollowTarget::ResetToDefault() {
    BulletBase::ResetToDefault();
    damagedList.clear();
}

UnitDamageInfo Bullet_FollowTargetRena::ForceChangeDamageInfo(UnitDamageInfo info) {
    info.IsCriDamage |= forceSetCritDamage;
    return info;
}

void Bullet_FollowTargetRena::OnHitUnit(Ref<UnitBase> hitUnit) {
    Bullet_FollowTarget::OnHitUnit(hitUnit);
    if (hitUnit->UnitForce == UnitForce::Enemy) {
        PlayerManager::TriggerPlayerEvent(PlayerEventType::RenaAttackDamage);
    }
}

// --- Poison

void Bullet_ToxinBall::OnHitUnit(Ref<UnitBase> hitUnit) {
    BulletBase::OnHitUnit(hitUnit);
    UnitDamageInfo info;
    FillDamage(info, hitUnit);
    DamageManager::DoDamage(info.SetHitPosition(Position()));
    if (Ref<Body> body = Get<Body>()) body->velocity = Zero;
}

void Bullet_ToxinBall::DeadAction() {
    constexpr float Delay = 0.2f, PoisonTime = 5, PoisonHeight = 0.3f;   // scaled seconds
    BulletBase::DeadAction();
    if (Ref<Body> body = Get<Body>()) body->velocity = Zero;
    Timers::After(
        Delay,
        [this] {
            // It lies flat, however the ball has come down.
            Vec3 place{Position().x, PoisonHeight, Position().z};
            Ref<SceneObject> poison = Instantiate(poisonPrefab, place, FromEuler({0, object->Euler().y, 0}));
            // By itself: the ball may be back in its pool by then.
            poison->DestroyAfter(PoisonTime);
        },
        this);
}
