#pragma once

#include "bosses/BossControllerBase.h"
#include "bosses/peddler/G1BossSummonUnitType.h"

class G1BossActionMgrComponent;
class UnitPart;

// The peddler with the jet pack: he dashes, bounces off walls, and throws robots into the fight.
class G1BossController : public BossControllerBase {
public:
    Ref<UnitPart> ShotGun, JetBag;

    Ref<G1BossActionMgrComponent> SelfActionMgr() const;
    bool IsShotGunBreak() const;
    bool IsJetBagBreak() const;
    bool IsHitWallStuning() const { return _isHitWallStuning; }
    void OnHitWallState(bool isEnter) { _isHitWallStuning = isEnter; }

    void UseShotGun() { SetAnimatorTrigger("ShotGun"); }
    void UseFastRoteShoot() { SetAnimatorTrigger("FastRoteShoot"); }
    void UseClap() { SetAnimatorTrigger("Clap"); }
    void UseSuperDash() { SetAnimatorTrigger("SuperDash"); }
    void UseSuperDashAndControl(float distance, float time);   // later dashes keep these
    void FlyJump() { SetAnimatorTrigger("FlyJump"); }
    void RotateDash() { SetAnimatorTrigger("RotateDash"); }
    void BackwardFlip();
    void GetIntoMadState();

    // --- Robots, which he makes standing or on his way
    void CreateLaserRobot(bool isMove) { CreateRobot(G1BossSummonUnitType::LaserRobot, isMove); }
    void CreateBoomRobot(bool isMove) { CreateRobot(G1BossSummonUnitType::BoombRobot, isMove); }
    void CreateCannonRobot(bool isMove) { CreateRobot(G1BossSummonUnitType::CannonRobot, isMove); }
    void UseCreateRobot(G1BossSummonUnitType type) { CreateRobot(type, false); }
    void UseCreateRobotOnMove(G1BossSummonUnitType type) { CreateRobot(type, true); }

    void SetFightState(BossFightState state) override;
    void OnUpdateMoveAnimationState() override;
    void OnCreate() override;

private:
    void CreateRobot(G1BossSummonUnitType type, bool isMove);

    bool _isHitWallStuning = false;
};
