#pragma once

#include "bosses/BossControllerBase.h"

// The giant with a hammer in each hand, and a huge one for both when it rages. What its tree calls sets a
// move of its animator going, or lets it walk straight on.
class Boss1Controller : public BossControllerBase {
public:
    Ref<SceneObject> HammerS_L, HammerS_R;   // the small hammers in its hands
    float m_JumpHeight = 1;                  // of the next jump, in its middle
    float m_JumpDistance = 5;
    bool isMoveForward = false, isMoveBack = false;   // both together: it stays
    float m_MoveSpeed = 10;                           // units a second

    // --- With the small hammers
    void UseLightSmash() { SetAnimatorTrigger("Smash"); }
    void UseLightSlap() { SetAnimatorTrigger("Slap"); }
    void UseLeftBrandish() { SetAnimatorTrigger("AttackLeft"); }
    void UseRightBrandish() { SetAnimatorTrigger("AttackRight"); }
    void UseFlyHammer_LAttack() { SetAnimatorTrigger("FlyHammer_Left"); }
    void UseFlyHammer_RAttack() { SetAnimatorTrigger("FlyHammer_Right"); }
    void DeactiveHammerSL();
    void DeactiveHammerSR();

    // --- With any
    void UseRotateAttack() { SetAnimatorTrigger("RotateAttack"); }
    void UseJump(float distance, float height);

    // --- With the huge one
    void SwitchToHugeHammerStatus();   // rages a second later
    void SwitchToNormalStatus();
    void UseBigSmash() { SetAnimatorTrigger("Smash_02"); }
    void UseHeavyConsistAttack() { SetAnimatorTrigger("HeavyHammerConsistAttack"); }

    // --- Straight on, until StopMove: neither walls nor the walkable surface end it.
    void KeepMoveForward(float speed);
    void KeepMoveBack(float speed);
    void JustMove(float speed);
    void StopMove() override;

    void CameraQuaeke();
    void DeadShow(float) { SetAnimatorBool("Dead", true); }
    void EndDeadShow() { SetAnimatorBool("Dead", false); }

    void PauseAI() override;
    void OnUpdateMoveAnimationState() override;
    void OnUpdate() override;

private:
    void StopWalking();
};
