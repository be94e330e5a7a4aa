/*
 * Turns a bullet's contact with a unit or a wall into damage, a surface flash and sound, and
 * levels out bullets that sink too low. Damage passes through ForceChangeDamageInfo just before it
 * is dealt, and there the drone and duel bullets alter it; others add an event after the inherited
 * hit. Levelling happens once in a flight, guarded by a flag that OnSetDefaultData clears, so an
 * override of that method has to call the base one. Bullet_BattelGun is not derived from
 * Bullet_SingleTarget and keeps its own copy of these fields and steps.
 */
#include "units/bullets/Bullet_SingleTarget.h"

#include "engine/Random.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletSurface.h"
#include "units/damage/DamageManager.h"
#include "units/hitboxes/HitFeedback.h"

REGISTER_COMPONENT(Bullet_SingleTarget) {
    Field("surfaceLayers", &Bullet_SingleTarget::SpecialHitEffHitLayer);
    Field("surfaceEffect", &Bullet_SingleTarget::SpecialHitEffect);
    Field("hitSound", &Bullet_SingleTarget::SpecialHitAudio);
    Field("levels", &Bullet_SingleTarget::correctForward);
    Field("levelHeight", &Bullet_SingleTarget::correctHeight);
    Field("damageName", &Bullet_SingleTarget::m_BulletDamageName);
}
REGISTER_COMPONENT(Bullet_SingleTargetRena) {}
REGISTER_COMPONENT(Bullet_CleanRobotRena) { Field("rubbish", &Bullet_CleanRobotRena::m_RubbishTransArray); }
REGISTER_COMPONENT(Bullet_PlayerDual) {}
REGISTER_COMPONENT(Bullet_EasterEggBubbleGun) {}
REGISTER_COMPONENT(Bullet_BattelGun) {
    Field("surfaceLayers", &Bullet_BattelGun::SpecialHitEffHitLayer);
    Field("surfaceEffect", &Bullet_BattelGun::SpecialHitEffect);
    Field("levels", &Bullet_BattelGun::correctForward);
    Field("levelHeight", &Bullet_BattelGun::correctHeight);
}

// Takes out the pitch only; the heading and the roll stay as they are.
static void FlyLevel(SceneObject& bullet) {
    Vec3 angles = bullet.Euler();
    bullet.SetEuler({0, angles.y, angles.z});
}

// --- One target

void Bullet_SingleTarget::OnHitUnit(Ref<UnitBase> hitUnit) {
    BulletBase::OnHitUnit(hitUnit);
    UnitDamageInfo info = DamageTo(hitUnit).SetHitPosition(Position());
    info.damageName = m_BulletDamageName;
    // The hook comes last, after position and name are filled in, so what a subclass sets there is
    // what is dealt.
    DamageManager::DoDamage(ForceChangeDamageInfo(info));
    Sound::Post(SpecialHitAudio, object);
}

void Bullet_SingleTarget::OnHitObstacle(Ref<Collider> wall) {
    BulletBase::OnHitObstacle(wall);
    // Without an effect name the wall gives no sound either.
    if (SpecialHitEffect.empty()) return;
    ShowSurfaceEffect(*this, SpecialHitEffect, SpecialHitEffHitLayer, true);
    Sound::Post(SpecialHitAudio, object);
}

void Bullet_SingleTarget::Move(float dealtTime) {
    BulletBase::Move(dealtTime);
    Vec3 place = Position();
    // Checked after the step, on the new place. With correctHeight 1, a bullet that has come down
    // to 0.9 is lifted to 1 and flies level from there, while one at exactly 1 is left alone until
    // it sinks further.
    if (!correctForward || hasCorrectFoward || place.y >= correctHeight) return;
    object->SetPosition({place.x, correctHeight, place.z});
    FlyLevel(*object);
    hasCorrectFoward = true;
}

// --- Of the drones

void Bullet_SingleTargetRena::OnHitUnit(Ref<UnitBase> hitUnit) {
    Bullet_SingleTarget::OnHitUnit(hitUnit);
    TellOfHit(*hitUnit);
}

void Bullet_CleanRobotRena::Init() {
    Bullet_SingleTargetRena::Init();
    // One piece of the list is switched on and the others are not touched, so they have to be
    // inactive in the template. An empty list shows nothing.
    if (!m_RubbishTransArray.empty()) Random::Pick(m_RubbishTransArray)->SetActive(true);
}

// --- Others

void Bullet_PlayerDual::OnSetDefaultData() {
    Bullet_SingleTarget::OnSetDefaultData();
    // Set at each reset, so it wins over a damageName from the template.
    m_BulletDamageName = "PlayerDualBullet";
}

UnitDamageInfo Bullet_PlayerDual::ForceChangeDamageInfo(UnitDamageInfo info) {
    constexpr int Deadly = 99999;
    // Replaces the damage whatever the bullet carried; the rest of the info is kept.
    info.Damage = Deadly;
    return info;
}

void Bullet_EasterEggBubbleGun::OnHitUnit(Ref<UnitBase> hitUnit) {
    Bullet_SingleTarget::OnHitUnit(hitUnit);
    PlayerManager::TriggerPlayerEvent(PlayerEventType::BubbleGunHitUnit);
}

// Takes the place of the inherited death instead of extending it, so it has to set the dead state
// and restart the timer itself.
void Bullet_EasterEggBubbleGun::DeadAction() {
    HitFeedback::Shake(shakeOnHit);
    State = BulletState::Dead;
    timer = 0;
}

void Bullet_BattelGun::OnHitUnit(Ref<UnitBase> hitUnit) {
    constexpr float Recoil = 10;
    BulletBase::OnHitUnit(hitUnit);
    DamageManager::DoDamage(DamageTo(hitUnit).SetHitPosition(Position()));
    Ref<UnitBase> player = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
    // Up and backward in equal parts: a player who stands upright and looks along (0, 0, 1) gets
    // 10 * (0, 1, -1) = (0, 10, -10). The manager may be absent, so both it and its unit are
    // checked.
    if (player) player->HitFly(Recoil * (PlayerManager::instance->object->Up() - player->object->Forward()));
}

void Bullet_BattelGun::OnHitObstacle(Ref<Collider> wall) {
    BulletBase::OnHitObstacle(wall);
    ShowSurfaceEffect(*this, SpecialHitEffect, SpecialHitEffHitLayer, false);
}

void Bullet_BattelGun::Move(float dealtTime) {
    BulletBase::Move(dealtTime);
    // Unlike Bullet_SingleTarget it is not lifted: with correctHeight 1, a bullet found at 0.8
    // flies level at 0.8. Being exactly at the height is enough here.
    if (!correctForward || hasCorrectFoward || Position().y > correctHeight) return;
    FlyLevel(*object);
    hasCorrectFoward = true;
}
