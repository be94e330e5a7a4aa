#pragma once

#include "bosses/BossControllerBase.h"
#include "engine/tween/Tween.h"

class UnitPart;

// The boss with the sword and the energy gun. What its tree calls sets a move of its animator going.
class D1BossController : public BossControllerBase {
public:
    Ref<UnitPart> EnergyGunPart;   // can be broken

    void UseComboSlash() { SetAnimatorTrigger("ComboSlash"); }
    void UseBigSlash() { SetAnimatorTrigger("BigSlash"); }
    void UseDashJump() { SetAnimatorTrigger("DashJump"); }
    void UseEnergyGunNormalShoot(int extraShootNum);   // so many shots after the first
    void UseEnergyGunChargeShoot() { SetAnimatorTrigger("ChargeShoot"); }
    void Roar() { SetAnimatorTrigger("Roar"); }
    void ForceHit() { SetAnimatorTrigger("ForceHit"); }
    bool IsEnergyGunWork() const;

    // To where the target is now.
    void TurnToTargetPosition(Ref<SceneObject> target, float time);
    void StopTurn() { turnTweener.Kill(); }

private:
    Tween turnTweener;
};
