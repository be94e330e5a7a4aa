#pragma once

#include "bosses/BossControllerBase.h"
#include "engine/tween/Tween.h"

#include <optional>

class AtkActionController;
class I1BossLaserEmitterController;
class I1BossPlasmaGun;
class TimedMark;

// What Skybastion can do. Its first child is the base that spins during the destructive laser.
class I1BossController : public BossControllerBase {
public:
    Ref<I1BossLaserEmitterController> laserEmitterController;
    Ref<I1BossPlasmaGun> plasmaGun;
    Ref<AtkActionController> attacks;
    Ref<SceneObject> destroyLaserChargeFx, destroyLaserFx, destroyLaserGroundFx;
    Ref<TimedMark> destroyLaserMark;
    float destroyLaserCameraPitch = 36;   // flat enough to show it up in the air
    Ref<SceneObject> m_HeadFx, m_HeadAttackFx;
    std::string flyUpAudio, laserDownLoopAudio;

    void FloatUp();
    void IdleRotate();   // of the plasma gun, between its attacks
    void StopIdleRotate() { idleSpin.Complete(); }

    // --- The ring
    void LaserEmitterStartRotate(float rotateSpeed);
    void LaserEmitterStopRotate();
    void LaserEmitterFire(int index, int bulletType, float shootAngle);
    void StartLaserRotateFire(int totalShootCount, float speed, int rotateDirection);
    void StartLaserFireInSequence();
    void BarrageCommentary();

    // --- The plasma gun
    void UsePlasmaGunFireCircle(float attackRadius);
    void UsePlasmaGunFireVertical();
    void UsePlasmaGunRampageAttack(float attackRadius);
    void UsePlasmaGunTrackAttack();

    // --- The hull
    void UseThermalRadiationHole() { SetAnimatorTrigger("Thermal"); }
    void UseLandmine() { SetAnimatorTrigger("Landmine"); }
    void UseDestroyLaser(float duration);
    bool IsPlayerOnHead() const;
    void GetOffMyHead();

    // For good, in the middle of whatever it does.
    void ShutDown();

    void OnCreate() override;

private:
    std::function<void()> PauseIdleRotate();   // gives what lets it go on
    Routine DestroyLaserAction(float duration);
    Routine HeadAttack();
    void Lift(float height, float seconds);
    void SwitchDestroyLaser(bool isOn);
    void RestoreCamera();

    Tween idleSpin, lift;
    RoutineHandle destroyLaser, headAttack;
    std::optional<float> usualCameraPitch;   // while it is changed
    int laserSound = 0;
};
