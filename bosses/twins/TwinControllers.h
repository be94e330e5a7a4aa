#pragma once

#include "bosses/BossControllerBase.h"

class BTypeBossActionMgrComponent;

// What both of the Crossfire Twins can do.
class BTypeBossController : public BossControllerBase {
public:
    Ref<BTypeBossActionMgrComponent> ActionMgrComponent;
    Ref<UnitBase> AiListenerTarget;   // his brother
    float UsePistolTime = 0;          // shots of the last order

    static Ref<UnitBase> FallenTwin();
    bool AiListenerTargetUnitDead() const;

    void MoveToTarget(Ref<SceneObject> target) { MoveToPosition(target->Position()); }
    void MoveToPosition(const Vec3& position) override;
    void StopMove() override;
    void Stiff();
    void ThrowGrenadeToPosition(const Vec3& targetPos);
    void ThrowGrenadeToTargetWithForecast(Ref<SceneObject> target, float forecastDuration);
    void UsePistolShoot(int num);   // one more than that
    void UsePistolDance() { SetAnimatorTrigger("PistolDance"); }
    void UseRollAction() { SetAnimatorTrigger("Roll"); }
    void UseThrowBro() { SetAnimatorTrigger("ThrowTank"); }
    void UseSubMachine() { SetAnimatorTrigger("SubMachine"); }
    void UseBlade() { SetAnimatorTrigger("BladeAtk"); }
    void Provocation();

    void OnStart() override;
};

// The squat one, who closes in.
class B1BossController : public BTypeBossController {
public:
    Ref<UnitBase> SubMachineObj;

    bool IsSubMachineWork() const;
    void Move(Ref<SceneObject> target);
    void UseSevenAttacks() { SetAnimatorTrigger("SevenAttack"); }
    void OnAnimationInToHit() override;
};

// The tall one, who keeps away.
class B2BossController : public BTypeBossController {
public:
    Ref<UnitBase> SniperObj;

    bool IsSniperWork() const;
    void Move(Ref<SceneObject> target);
    void UseSniper() { SetAnimatorTrigger("Sniper"); }
    void OnAnimationInToHit() override;
};
