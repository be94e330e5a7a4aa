/*
 * Turns the boss's ring of guns and fires them singly, in a spinning barrage or one after another.
 * FireByIndex loads an emitter and fires it after a flash; the two group attacks change only the
 * timing, so the load stays. Both keep their routine in one handle, which ShutDown stops. Just
 * before a bullet leaves, a handler from OnStart pitches the muzzle toward the player.
 */
#include "bosses/skybastion/I1BossLaserEmitterController.h"

#include "bosses/UnitPart.h"
#include "bosses/guns/GunBase.h"
#include "bosses/skybastion/I1BossController.h"
#include "bosses/skybastion/TimedMark.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectBase.h"
#include "player/effects/EffectFactory.h"
#include "units/hitboxes/AtkActionController.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(I1BossLaserEmitterController) {
    using Self = I1BossLaserEmitterController;
    Field("emitters", &Self::emitters);
    Field("busyEffect", &Self::laserRotateFX);
    Field("spinEffect", &Self::laserRotateFX2);
    Field("spinMark", &Self::spinMark);
    Field("bullets", &Self::bullets);
    Field("effects", &Self::m_LaserFXs);
    Field("effectPlace", &Self::effectPlace);
}

void I1BossLaserEmitterController::OnStart() {
    m_BossController = object->GetAbove<I1BossController>();
    for (const Ref<GunBase>& emitter : emitters) {
        emitter->BulletLifeTime = 10;
        // Changes the pitch only, so the sideways angle that FireByIndex gave stays. The muzzle is
        // captured by value, because the handler outlives the loop variable.
        emitter->OnBeforeBulletFire.Add(this, [this, muzzle = emitter->ShootPos] {
            Vec3 angles = muzzle->LocalEuler();
            muzzle->SetLocalEuler({GetFixedShootAngle(), angles.y, angles.z});
        });
    }
}

int I1BossLaserEmitterController::aliveCount() const {
    auto isAlive = [](const Ref<GunBase>& emitter) { return emitter->Get<UnitPart>()->IsAlive(); };
    return static_cast<int>(std::ranges::count_if(emitters, isAlive));
}

float I1BossLaserEmitterController::GetFixedShootAngle() const {
    constexpr float Steepest = 89;
    if (!m_BossController->TargetEnemy) return 0;
    Vec3 player = m_BossController->TargetEnemy->Position(), muzzle = emitters.front()->ShootPos->Position();
    // The point where an emitter would sit if it faced the player: from the ring's centre toward
    // them, as far out as the first muzzle and at its height. With that point 10 up and the player
    // on the ground 10 beyond it, the pitch is 45 degrees. One angle thus serves the whole ring.
    Vec3 edge = Flat(Position()) + Up * muzzle.y +
                Normalized(Flat(player - Position())) * Distance(muzzle, Position());
    return std::min(WrapAngle(ToEuler(LookRotation(player - edge)).x), Steepest);
}

void I1BossLaserEmitterController::StartRotate(float speed) {
    // Without this a second call would add its turn to the first. A speed of -90 gives -360
    // degrees at 90 a second, one turn backward every 4 seconds.
    spin.Kill();
    spin = Tween::RotateBy(object, {0, speed > 0 ? 360 : -360, 0}, PerSecond(std::abs(speed)))
               .Ease(Ease::Linear)
               .Loops(Endless, Loop::GoOn);
}

void I1BossLaserEmitterController::ShutDown() {
    // Shots waiting in FireSoon are not held by the attack handle, so it is this flag that stops
    // them.
    isShutDown = true;
    StopRoutine(attack);
    Tween::Kill(object);
    for (const Ref<GunBase>& emitter : emitters) emitter->ShootLastTime = 0;   // ends its burst
    laserRotateFX2->SetActive(false);
    laserRotateFX->SetActive(false);
}

// --- One emitter

void I1BossLaserEmitterController::FireByIndex(int emitterIndex, LaserBulletType bulletType,
                                               float shootAngle) {
    constexpr int LastEmitter = 7;
    Ref<GunBase> emitter = emitters.at(std::clamp(emitterIndex, 0, LastEmitter));
    auto type = static_cast<size_t>(bulletType);
    emitter->ShootLastTime = emitter->ShootInterval = 1;
    emitter->BulletType = bullets.at(type);
    emitter->BulletSpd = bulletType == LaserBulletType::HighSpeed ? 15 : 6;
    emitter->ShootNumPerWave = bulletType == LaserBulletType::Spread ? 3 : 1;
    if (bulletType == LaserBulletType::Spread) emitter->WaveShootAngle = 90;
    emitter->ShootPos->SetLocalEuler({0, shootAngle, 0});
    // The load above is set even on an inactive emitter; only the flash and the shot are left out.
    if (!emitter->object->IsActive()) return;

    if (Ref<EffectBase> flash = EffectFactory::CreateEffect(m_LaserFXs.at(type))) {
        flash->SetToTarget(emitter->object, true);
        flash->object->SetLocalPosition(effectPlace);
    }
    StartRoutine(FireSoon(emitter));
}

Routine I1BossLaserEmitterController::FireSoon(Ref<GunBase> emitter) {
    co_await Seconds(0.4f);
    if (!isShutDown) emitter->StartFire();
}

// --- All of them

void I1BossLaserEmitterController::SetBusy(bool isBusy) {
    laserRotateFX->SetActive(isBusy);
    m_BossController->BaseAnimator->SetBool("IsStartLaserRotate", isBusy);
}

void I1BossLaserEmitterController::FireFor(GunBase& emitter, float seconds, float interval) {
    emitter.ShootDelayTime = 0;
    emitter.ShootLastTime = seconds;
    emitter.ShootInterval = interval;
    emitter.StartFire();
}

void I1BossLaserEmitterController::StartLaserRotateFire(int totalShootCount, float speed,
                                                        RotateDirection rotateDirection) {
    if (aliveCount() == 0) return;
    attack =
        StartRoutine(Barrage(totalShootCount, speed, rotateDirection == RotateDirection::Clockwise ? 1 : -1));
}

Routine I1BossLaserEmitterController::Barrage(int totalShootCount, float speed, float sign) {
    constexpr float Delay = 2, RampTime = 1 / 0.6f, FireTime = 3;
    SetBusy(true);
    co_await Seconds(Delay);

    Sound::Post("PlayBOSSI_Spin", object);
    spinMark->Show(RampTime, FireTime);
    // An InQuad ramp ends at twice its mean speed. With a speed of 90 it turns 90 degrees in 1.67
    // seconds and ends at 108 a second, close to the steady 90 that follows.
    Tween::RotateBy(object, {0, speed * sign, 0}, RampTime).Ease(Ease::InQuad);
    co_await Seconds(RampTime);

    StartRotate(speed * sign);
    laserRotateFX2->SetActive(true);
    m_BossController->attacks->DoAtk("LaserGunHitFlyAttack");
    // The last emitter may have broken meanwhile.
    int waves = std::max(1, totalShootCount / std::max(1, aliveCount()));
    // The total is shared among the living: 40 shots over 8 emitters make 5 waves, 0.6 seconds
    // apart. A remainder is dropped, and with fewer shots than emitters there is still one wave.
    for (const Ref<GunBase>& emitter : emitters)
        FireFor(*emitter, FireTime, FireTime / static_cast<float>(waves));
    co_await Seconds(FireTime);

    // Ends the endless spin, or it would add to the slowing turn below.
    Tween::Kill(object);
    laserRotateFX2->SetActive(false);
    m_BossController->attacks->StopAtk("LaserGunHitFlyAttack");
    Tween::RotateBy(object, {0, speed * sign, 0}, RampTime).Ease(Ease::OutQuad);
    co_await Seconds(RampTime);
    SetBusy(false);
}

void I1BossLaserEmitterController::StartLaserFireInSequence() {
    SetBusy(true);
    attack = StartRoutine(DoFireInSequence(3, 0.3f));
}

Routine I1BossLaserEmitterController::DoFireInSequence(float emitDelay, float interval) {
    constexpr float OneWave = 0.3f;   // seconds
    co_await Seconds(emitDelay);
    for (const Ref<GunBase>& emitter : emitters) {
        FireFor(*emitter, OneWave, OneWave);
        // An inactive emitter costs no pause. With 8 active ones the volley takes 3 + 8 * 0.3 +
        // 0.3 = 5.7 seconds.
        if (emitter->object->IsActive()) co_await Seconds(interval);
    }
    co_await Seconds(OneWave);
    SetBusy(false);
}
