#pragma once

#include "bosses/peddler/G1BossSummonUnitType.h"
#include "units/actions/ActionManagerBase.h"

class CollisionCheckHelper;
class ExtraMovementHandler;
class G1BossController;
class GunBase;
class UpdateFlyCollider;

// Turns what the peddler's moves call into dashes, leaps, shots and robots. The parent of its object is the
// pivot of the model.
class G1BossActionMgrComponent : public ActionManagerBase {
public:
    Ref<GunBase> ShotGun, SimpleGun;
    Ref<CollisionCheckHelper> WallHitChecker;   // in front of him; on only while he dashes
    Ref<SceneObject> LaserUnitPreafab, BoombUnitPrefab, CannonUnitPrefab;
    Ref<SceneObject> SummonUnitRef;       // where he holds a new robot
    Ref<UpdateFlyCollider> landingBlow;   // the hit box of a leap, which waits where it ends
    Ref<SceneObject> trackMark;           // a template, one unit long
    std::string moveAudio, dashChargeAudio, dashAudio, shotGunAudio, provokeAudio, hitWallAudio;

    // --- Units and seconds
    float SuperDashDistance = 15, SuperDashLastTime = 0.5f;
    float m_BackwardFlipLastTime = 1, m_BackwardFlipBackDistance = 7, m_JumpHeight = 7;
    float m_FlyJumpHeight = 8, m_FlyJumpDistance = 10, m_FlyJumpLastTime = 1.5f;
    float rotateDashTotalTime = 3, m_AccelerateTime = 0.5f, rotateDashSpeed = 25;

    static constexpr const char* AniBossGDashString = "_dashing";   // holds while he dashes

    int allRobotUnitCount = 0;   // made and not yet gone

    void SuperDashInit();
    void StartSuperDash();
    void OnHitOtherCollider(Ref<Collider> own, Ref<Collider> other);
    void BackwardFlip();
    void FlyJump(float flyJumpDistance);
    void Jump(float totalJumpTime, float targetJumpHeight);
    void StartRotateDash();
    void StopRotateDash(bool clockwise);
    void SetNextRobotType(G1BossSummonUnitType type) { _nextType = type; }
    void StartCreateRobot(G1BossSummonUnitType unitType);

    void OnKeyEventClap() { ActiveAttackObj("Clap"); }
    void OnKeyEventShock() { ActiveAttackObj("Shock"); }
    void OnKeyEventShotGunFire();
    void OnKeyEventFlyJumpOnJumping();
    void OnKeyEventFlyJumpGroundAttack() { ActiveAttackObj("FlyJumpGroundAttack"); }
    void OnKeyEventRotateDashWarning();
    void OnKeyEventCreateRobot() { StartCreateRobot(_nextType); }
    void OnKeyEventThrowRobot();

    void OnSetIn() override;
    void OnUpdateOthers(float dealtTime) override;
    void OnAnimationEventAffect(uint32_t stateHash) override;
    void OnAnimationEventRelease(uint32_t stateHash) override;
    void OnStateEnterEvent(const std::string& eventName) override;

private:
    void EndSuperDash();
    void OnSuperDashRemoved();
    Routine BackwardFlipRotation(float seconds);
    Routine RotateDashMoving(bool clockwise);
    float RotateDashRadius() const;
    Ref<SceneObject> RobotOf(G1BossSummonUnitType type) const;

    Ref<G1BossController> boss;
    G1BossSummonUnitType _nextType = G1BossSummonUnitType::LaserRobot;
    Ref<UnitBase> _lastSummonedUnit;
    std::shared_ptr<ExtraMovementHandler> _superDashHandler;
    float m_CurrentDashSpeed = 0;          // around the centre
    std::vector<Ref<SceneObject>> track;   // the marks of his lap
};
