#pragma once

#include "bosses/BossControllerBase.h"
#include "engine/tween/Curve.h"

class E1BossCore;
class E1BossShieldPart;

// The fencer with rapier and shield. What its tree calls sets a move of its animator going.
class E1BossController : public BossControllerBase {
public:
    Ref<SceneObject> reverseDashStabSwordFX, reverseDashStabSmokeFX;
    bool m_PerformanceSuccess = false, m_PerformanceFail = false;   // of the last performance
    Curve dashCurve;   // the share of the reverse dash's way, over its time

    void UseTrippleStab() { SetAnimatorTrigger("TrippleStab"); }
    void UseDashStab() { SetAnimatorTrigger("DashStab"); }
    void UseStepBack() { SetAnimatorTrigger("StepBack"); }
    void UseStepFront() { SetAnimatorTrigger("StepFront"); }
    void UseStepLeft() { SetAnimatorTrigger("StepLeft"); }
    void UseStepRight() { SetAnimatorTrigger("StepRight"); }
    void UseRotateDance() { SetAnimatorTrigger("RotateDance"); }
    void GetUp() { SetAnimatorTrigger("GetUp"); }
    void UsePerformance();
    void UseFeintJump(Ref<SceneObject> target);
    void UseReverseDashStab(Ref<SceneObject> target);
    void Rampage() override;

    // --- From its moves
    void FeintJumpCallback();
    void ReverseDashStabCallback();
    void ReverseDashStabEndCallback();
    void OnPlayPerformanceEnd();
    void OnPlayPerformanceInterrupt();
    void TakeBackShield();

    void OnDead() override;
    void OnStart() override;

private:
    Vec3 WayToTarget() const;   // over the ground

    Ref<E1BossCore> m_E1Boss;
    Ref<E1BossShieldPart> m_Shield;
    Ref<SceneObject> m_JumpTarget;   // of the feint and of the reverse dash
};
