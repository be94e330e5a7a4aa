#pragma once

#include "engine/tween/Curve.h"
#include "units/actions/ActionManagerBase.h"

class Boss2Controller;
class BulletBase;
class DetectTougue;
class ExtraMovementHandler;
class GunBase;

// On each of the lizard's models: turns what its moves call into blows, shots, the roll and the pounce.
class Boss2ActionMgrComponent : public ActionManagerBase {
public:
    enum class PreyStatus { Finished = 0, Undone = 1, Failed = 2, Doing = 3 };

    // --- Effects; any may be missing
    Ref<SceneObject> biteStartFX, biteFX, biteEndFX, clawFX, TailAtkBackFx, TailAtkFrontFx, TailFx;
    Ref<SceneObject> TongueStillFx, TonguePrepareFx, RedWalkFx, fireBallChargeFX, FireFx, rollStartFX, rollFX;
    Ref<SceneObject> tailAtkFrontStart, tailAtkFrontMid, tailAtkFrontEnd;   // of this model's colour
    std::string tailAudio, tongueAudio, rollAudio, provokeAudio, biteStartAudio, biteJumpAudio,
        fireBreathAudio;

    Ref<GunBase> FireBallGun, ToxinGun;
    Ref<SceneObject> mouth;   // looks into the throat
    float ToxinDistance = 6;
    float speed = 15;   // of the toxin

    static constexpr const char* AniBossFDashString = "_dashing";   // holds while it rolls or pounces
    static constexpr float RollRushLastTime = 5;                    // seconds at most

    Curve rollDashCurve = Curve::Linear(0, 1, 1, 1);
    float rollSpeed = 15;
    bool isRollEnd = true;
    PreyStatus preyStatus = PreyStatus::Undone;

    void ForceStopRoll(Ref<UnitBase> target, Vec3 hitPoint);   // half a second later
    void RollInit();   // the roll ends with its first hit, until RollRelease
    void RollRelease();
    void BreakOff();   // ends roll, pounce and hold at once

    void PreyFail() { preyStatus = PreyStatus::Failed; }
    void PreyAtkEnd();
    void DeactiveTongueDetection();

    // --- Key events
    void OnKeyEventRollJumpSFX();
    void OnKeyEventSpinUp();   // on the spot, before it rolls off
    void OnKeyEventRollSFX();
    void OnKeyEvenrRedWalk();
    void OnKeyEventTailAtkBack();
    void OnKeyEventBrownTailAtkFront();
    void OnKeyEventGreenTailAtkFront();
    void OnKeyEventRedTailAtkFront();
    void OnKeyEventFire();
    void OnKeyEventFiring();
    void OnKeyEventFireBall();
    void OnKeyEventToxinSFX1();
    void OnKeyEventToxinSFX2();
    void OnKeyEventToxinSFX3();
    void OnKeyEventFastDashWithFireEffect();
    void OnKeyEventRollEndSFX();
    void OnKeyEventClawAtk();
    void OnKeyEventTailAtkBackStartFx();
    void OnKeyEventTailAtkFrontStartFx();
    void OnKeyEvenTongueStartFx();
    void OnKeyEventTailAtkBackWithShootRock();
    void OnKeyEventPreyTongueSFX();
    void OnKeyEventPreyAtk();
    void OnKeyEventToxin();

    void OnSetIn() override;
    void OnAnimationEventAffect(uint32_t stateHash) override;
    void OnAnimationEventRelease(uint32_t stateHash) override;
    void OnStateEnterEvent(const std::string& eventName) override;
    void OnStateExitEvent(const std::string& eventName) override;

private:
    void Post(const std::string& sound);
    void SweepTail(const std::string& colour);
    void ShowFor(Ref<SceneObject> effect, float seconds);
    void After(float seconds, std::function<void()> action);
    void StartRoll();
    void SteerRoll();
    void RollRushEnd();
    float PounceLength() const;
    void DashJump();
    void SetDashing(bool isDashing);
    void LobToxin(Ref<BulletBase> bullet);

    Ref<Boss2Controller> m_BossController;
    Ref<DetectTougue> tongue;
    std::shared_ptr<ExtraMovementHandler> roll, pounce;
    float steerTimer = 0;
    int rollHitListener = 0;
};
