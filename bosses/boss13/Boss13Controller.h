#pragma once

#include "bosses/BossControllerBase.h"

class Boss13Core;
class C1BossFloatCannon;
class TargetGroupSet;

// The will of General Flotilla's mech. Its float cannons ride on its back, are out fighting, or are parked at the
// edge of the arena (Boss13Cannons.cpp). When it has fallen it throws out its cab, which takes over as the boss.
class Boss13Controller : public BossControllerBase {
public:
    Ref<SceneObject> m_EmbededCabTransform;   // only a model
    Ref<SceneObject> m_Boss13Cab;             // off until then, and not below the mech
    Ref<SceneObject> m_FloatCannonOnControlFx;
    Ref<SceneObject> m_ExplosionWarningPrefab, m_ExplosionPrefab;
    Ref<SceneObject> m_LaserLanePrefab;                    // shows where a parked cannon will fire
    std::vector<Ref<C1BossFloatCannon>> floatingCannons;   // the living ones
    Ref<SceneObject> weaponHelperTransform;                // on which they ride
    float m_MoveToStandbyPositionDuration = 2;

    void SetRun() { SetAnimatorBool("Run", true); }
    void Stiff();
    void StiffEnd() { SetAnimatorTrigger("StiffEnd"); }
    void ContinuousDash();
    void TripleAttacks() { SetAnimatorTrigger("ThreeAttacks"); }
    void HorizontalCut() { SetAnimatorTrigger("Hengkan"); }
    void RotatingAttack() { SetAnimatorTrigger("RotatingAttack"); }
    void DashAttack();
    void LazerShoot();
    void IceLauncher();
    void FloatCannonAttack();
    void FloatCannonLazer();
    void SwordBroken();
    void Dead();
    bool AreCannonsOut() const { return m_FloatCannonIsAttacking; }

    SecondLife NextLife() const override { return SecondLife::InCheers; }
    void TransferToStateTwo() override;

    void BreakOff() override;
    void OnDead() override;
    void OnCreate() override;
    void OnStart() override;

private:
    Routine SendOutCannons();
    void AllFloatCannonBackToBoss();
    void SingleFloatCannonBackToBoss(size_t index);
    Routine FireAcrossArena(Ref<C1BossFloatCannon> cannon, Vec3 standby);
    void OnCannonDead(Ref<C1BossFloatCannon> cannon);
    void ForgetCannonsInPicture();
    void KillCannons();

    Routine Transferring();
    void HandOverToCab();
    Routine DelayExplosion();

    Ref<Boss13Core> m_Boss13Core;
    Ref<TargetGroupSet> m_TargetGroupSet;   // absent outside of an arena
    std::vector<Vec3> m_FloatingCannonsLocalPosition;
    std::vector<Ref<SceneObject>> m_FloatingCannonTrans;   // in the camera's group
    bool m_FloatCannonIsAttacking = false;
    RoutineHandle sortie;
};
