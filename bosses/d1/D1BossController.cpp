/*
 * Starts the boss's moves through its animator and turns it towards a target. A move set off here
 * is carried out later by D1BossActionMgrComponent, when the animation gets there. The running
 * turn is held in turnTweener, so that a new one can replace it.
 */
#include "bosses/d1/D1BossController.h"

#include "bosses/UnitPart.h"
#include "bosses/d1/D1BossActionMgrComponent.h"
#include "engine/animation/Animator.h"

REGISTER_COMPONENT(D1BossController) {
    Field("energyGun", &D1BossController::EnergyGunPart);
    Operation("UseComboSlash", &D1BossController::UseComboSlash);
    Operation("UseBigSlash", &D1BossController::UseBigSlash);
    Operation("UseDashJump", &D1BossController::UseDashJump);
    Operation("UseEnergyGunNormalShoot", &D1BossController::UseEnergyGunNormalShoot);
    Operation("UseEnergyGunChargeShoot", &D1BossController::UseEnergyGunChargeShoot);
    Operation("Roar", &D1BossController::Roar);
    Operation("ForceHit", &D1BossController::ForceHit);
    Operation("IsEnergyGunWork", &D1BossController::IsEnergyGunWork);
    Operation("TurnToTargetPosition", &D1BossController::TurnToTargetPosition);
    Operation("StopTurn", &D1BossController::StopTurn);
}

void D1BossController::UseEnergyGunNormalShoot(int extraShootNum) {
    SetAnimatorTrigger("Shoot");
    // The first shot counts too, since each shot event takes one off: with 0 extra shots the count
    // starts at 1 and ends at 0 after a single shot.
    if (BaseAnimator) BaseAnimator->SetInt(D1BossActionMgrComponent::AniExtraShootNum, extraShootNum + 1);
}

bool D1BossController::IsEnergyGunWork() const { return EnergyGunPart && EnergyGunPart->IsAlive(); }

void D1BossController::TurnToTargetPosition(Ref<SceneObject> target, float time) {
    // The old turn has to end first: its kill callback clears the animator flag, and coming later
    // it would clear the flag of the new turn. Without a target the call just stops the old turn.
    StopTurn();
    if (!target) return;
    // Makes a callback with a fixed value, so that start, completion and kill can share one piece
    // of code.
    auto setTurning = [this](bool value) { return [this, value] { SetAnimatorBool("Turnning", value); }; };
    turnTweener = Tween::FaceTo(object, target->Position(), time)
                      .OnStart(setTurning(true))
                      .OnComplete(setTurning(false))
                      .OnKill(setTurning(false));
}
