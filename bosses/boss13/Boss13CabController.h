#pragma once

#include "bosses/BossControllerBase.h"
#include "bosses/boss13/Boss13CabActionManager.h"

// The will of the cab in which General Flotilla fights on when his mech has fallen.
class Boss13CabController : public BossControllerBase {
public:
    Ref<SceneObject> m_FireEffect, m_IceEffect;   // tell which spray is coming
    float m_TotalTime = 1;                        // seconds of KeepLookAtPlayer
    float m_TotalRotatingTime = 5;                // and of ClockWiseRotating

    void LaserShoot() { SetAnimatorTrigger("LaserShoot"); }
    void DashAttack() { SetAnimatorTrigger("DashAttack"); }
    void FireAttack() { Spray(Boss13CabActionManager::FireOrIce::Fire, m_FireEffect); }
    void IceAttack() { Spray(Boss13CabActionManager::FireOrIce::Ice, m_IceEffect); }
    void StopFX();
    void Dead();
    Routine KeepLookAtPlayer();
    Routine ClockWiseRotating();   // after a second

    void BreakOff() override;
    void OnCreate() override;

private:
    void Spray(Boss13CabActionManager::FireOrIce kind, Ref<SceneObject> effect);

    Ref<Boss13CabActionManager> m_Boss13CabActionManager;
};
