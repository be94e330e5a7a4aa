#include "bosses/skybastion/I1BossController.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/skybastion/I1BossLaserEmitterController.h"
#include "bosses/skybastion/I1BossPlasmaGun.h"
#include "bosses/skybastion/TimedMark.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "player/camera/CameraController.h"
#include "player/camera/Normal3DCamera.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkActionController.h"

#include <utility>

REGISTER_COMPONENT(I1BossController) {
    using Self = I1BossController;
    Field("ring", &Self::laserEmitterController);
    Field("plasmaGun", &Self::plasmaGun);
    Field("attacks", &Self::attacks);
    Field("laserCharge", &Self::destroyLaserChargeFx);
    Field("laserBeam", &Self::destroyLaserFx);
    Field("laserGround", &Self::destroyLaserGroundFx);
    Field("laserMark", &Self::destroyLaserMark);
    Field("laserCameraPitch", &Self::destroyLaserCameraPitch);
    Field("headWarning", &Self::m_HeadFx);
    Field("headBlast", &Self::m_HeadAttackFx);
    Field("floatSound", &Self::flyUpAudio);
    Field("laserSound", &Self::laserDownLoopAudio);

    Operation("FloatUp", &Self::FloatUp);
    Operation("IdleRotate", &Self::IdleRotate);
    Operation("StopIdleRotate", &Self::StopIdleRotate);
    Operation("LaserEmitterStartRotate", &Self::LaserEmitterStartRotate);
    Operation("LaserEmitterStopRotate", &Self::LaserEmitterStopRotate);
    Operation("LaserEmitterFire", &Self::LaserEmitterFire);
    Operation("StartLaserRotateFire", &Self::StartLaserRotateFire);
    Operation("StartLaserFireInSequence", &Self::StartLaserFireInSequence);
    Operation("BarrageCommentary", &Self::BarrageCommentary);
    Operation("UsePlasmaGunFireCircle", &Self::UsePlasmaGunFireCircle);
    Operation("UsePlasmaGunFireVertical", &Self::UsePlasmaGunFireVertical);
    Operation("UsePlasmaGunRampageAttack", &Self::UsePlasmaGunRampageAttack);
    Operation("UsePlasmaGunTrackAttack", &Self::UsePlasmaGunTrackAttack);
    Operation("UseThermalRadiationHole", &Self::UseThermalRadiationHole);
    Operation("UseLandmine", &Self::UseLandmine);
    Operation("UseDestroyLaser", &Self::UseDestroyLaser);
    Operation("IsPlayerOnHead", &Self::IsPlayerOnHead);
    Operation("GetOffMyHead", &Self::GetOffMyHead);
}

void I1BossController::OnCreate() {
    BossControllerBase::OnCreate();
    IdleRotate();
}

void I1BossController::FloatUp() {
    Sound::Post(flyUpAudio, object);
    SetAnimatorTrigger("FloatUp");
}

void I1BossController::ShutDown() {
    StopIdleRotate();
    laserEmitterController->ShutDown();
    plasmaGun->ShutDown();
    StopRoutine(headAttack);
    StopRoutine(destroyLaser);
    Tween::Kill(object->Child(0));
    SwitchDestroyLaser(false);
    RestoreCamera();
    if (agent()->BaseOffset() > 0) Lift(0, 1);
    for (const Ref<TimedMark>& mark : object->GetAllBelow<TimedMark>()) mark->Hide();
}

// --- The ring

void I1BossController::LaserEmitterStartRotate(float rotateSpeed) {
    laserEmitterController->StartRotate(rotateSpeed);
}
void I1BossController::LaserEmitterStopRotate() { laserEmitterController->StopRotate(); }
void I1BossController::StartLaserFireInSequence() { laserEmitterController->StartLaserFireInSequence(); }

void I1BossController::LaserEmitterFire(int index, int bulletType, float shootAngle) {
    laserEmitterController->FireByIndex(index, static_cast<LaserBulletType>(bulletType), shootAngle);
}

void I1BossController::StartLaserRotateFire(int totalShootCount, float speed, int rotateDirection) {
    laserEmitterController->StartLaserRotateFire(totalShootCount, speed,
                                                 static_cast<RotateDirection>(rotateDirection));
}

void I1BossController::BarrageCommentary() {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Barrage");
}

// --- The plasma gun

void I1BossController::IdleRotate() {
    idleSpin.Kill();
    idleSpin = Tween::RotateBy(plasmaGun->object, {0, 0, 360}, 1.5f).Loops(Endless, Loop::GoOn);
}

std::function<void()> I1BossController::PauseIdleRotate() {
    StopIdleRotate();
    return [self = Ref(this)]() mutable {
        if (self) self->IdleRotate();
    };
}

void I1BossController::UsePlasmaGunFireCircle(float attackRadius) {
    plasmaGun->CircleAttack(attackRadius, PauseIdleRotate());
}
void I1BossController::UsePlasmaGunFireVertical() { plasmaGun->VerticalAttack(PauseIdleRotate()); }
void I1BossController::UsePlasmaGunRampageAttack(float attackRadius) {
    plasmaGun->RampageAttack(attackRadius, PauseIdleRotate());
}

void I1BossController::UsePlasmaGunTrackAttack() {
    constexpr float Duration = 4;
    plasmaGun->TrackAttack(Duration, PauseIdleRotate());
}

// --- The destructive laser

void I1BossController::UseDestroyLaser(float duration) {
    StopRoutine(destroyLaser);
    destroyLaser = StartRoutine(DestroyLaserAction(duration));
}

Routine I1BossController::DestroyLaserAction(float duration) {
    constexpr float Height = 8, RiseTime = 3, SpinUpTime = 2, SinkTime = 2;
    Ref<SceneObject> base = object->Child(0);
    if (CameraController::instance && !usualCameraPitch) {
        usualCameraPitch =
            std::exchange(CameraController::instance->NormalCamera->m_MaxRotation, destroyLaserCameraPitch);
    }
    SetAnimatorBool("IsDestroyLaser", true);
    destroyLaserChargeFx->SetActive(true);
    destroyLaserMark->Show(RiseTime, duration + SinkTime);
    Lift(Height, RiseTime);
    Sound::Post("Play_BOSSI_FloatUp", object);
    co_await Seconds(2);

    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("DestructiveLaser");
    for (const char* blow : {"PlasmaHitFlyAttack", "LaserGunHitFlyAttack"}) attacks->DoAtk(blow);
    Tween::RotateBy(base, {0, 360, 0}, SpinUpTime).Ease(Ease::InQuad);
    co_await Seconds(1);

    for (const char* blow : {"PlasmaHitFlyAttack", "LaserGunHitFlyAttack"}) attacks->StopAtk(blow);
    SwitchDestroyLaser(true);
    Tween::RotateBy(base, {0, 360, 0}, 1.2f).Ease(Ease::Linear).Loops(Endless, Loop::GoOn);
    co_await Seconds(duration);

    attacks->DoAtk("DestroyLaserGroundHitFly");
    SwitchDestroyLaser(false);
    Lift(0, SinkTime);
    Tween::Kill(base);
    Tween::RotateBy(base, {0, 360 - base->LocalEuler().y, 0}, SinkTime).Ease(Ease::OutQuad);
    co_await Seconds(SinkTime);

    attacks->StopAtk("DestroyLaserGroundHitFly");
    SetAnimatorBool("IsDestroyLaser", false);
    RestoreCamera();
}

void I1BossController::Lift(float height, float seconds) {
    lift.Kill();
    lift = Tween::To(agent(), &Agent::BaseOffset, &Agent::SetBaseOffset, height, seconds);
}

void I1BossController::SwitchDestroyLaser(bool isOn) {
    isOn ? attacks->DoAtk("DestroyLaserAttack") : attacks->StopAtk("DestroyLaserAttack");
    destroyLaserFx->SetActive(isOn);
    destroyLaserGroundFx->SetActive(isOn);
    destroyLaserChargeFx->SetActive(false);
    Sound::Stop(std::exchange(laserSound, isOn ? Sound::Post(laserDownLoopAudio, object) : 0));
}

void I1BossController::RestoreCamera() {
    if (usualCameraPitch && CameraController::instance) {
        CameraController::instance->NormalCamera->m_MaxRotation = *usualCameraPitch;
    }
    usualCameraPitch.reset();
}

// --- A rider

bool I1BossController::IsPlayerOnHead() const {
    constexpr float RoofHeight = 4, RoofRadius = 3;
    if (!TargetEnemy) return false;
    Vec3 way = TargetEnemy->Position() - Position();
    return way.y > RoofHeight && Length(Flat(way)) < RoofRadius;
}

void I1BossController::GetOffMyHead() { headAttack = StartRoutine(HeadAttack()); }

Routine I1BossController::HeadAttack() {
    constexpr float Warning = 1.5f;
    EngineExtendAPI::ReActive(m_HeadFx);
    co_await Seconds(Warning);
    attacks->DoAtk("GetOffMyHead");
    EngineExtendAPI::ReActive(m_HeadAttackFx);
}
