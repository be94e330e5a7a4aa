#include "bosses/boss13/Boss13CabActionManager.h"

#include "bosses/boss13/Boss13CabController.h"
#include "bosses/guns/GunBase.h"
#include "engine/sound/Sound.h"

REGISTER_COMPONENT(Boss13CabActionManager) {
    using Self = Boss13CabActionManager;
    Field("sparks", &Self::m_LightOnGroundPrefab);
    Field("fire", &Self::m_FireOnGroundPrefab);
    Field("ice", &Self::m_IceOnGroundPrefab);
    Field("leftGun", &Self::m_ShoulderCannonLeftLazerGun);
    Field("rightGun", &Self::m_ShoulderCannonRightLazerGun);
    Field("dashDistance", &Self::m_DashDistance);
    Operation("KeyEvent_Cab_StartSound", &Self::KeyEvent_Cab_StartSound);
    Operation("KeyEvent_BOSS13_Cab_RushChargeSound", &Self::KeyEvent_BOSS13_Cab_RushChargeSound);
    Operation("KeyEvent_StopFX", &Self::KeyEvent_StopFX);
    Operation("KeyEvent_LaserShoot", &Self::KeyEvent_LaserShoot);
    Operation("KeyEvent_DashAttack", &Self::KeyEvent_DashAttack);
    Operation("KeyEvent_FireOrIceAttack", &Self::KeyEvent_FireOrIceAttack);
}

void Boss13CabActionManager::KeyEvent_Cab_StartSound() { Sound::Post("Play_BOSS13_Cab_Start", object); }

void Boss13CabActionManager::KeyEvent_BOSS13_Cab_RushChargeSound() {
    Sound::Post("Play_BOSS13_Cab_RushCharge", object);
}

void Boss13CabActionManager::KeyEvent_StopFX() { object->GetAbove<Boss13CabController>()->StopFX(); }

void Boss13CabActionManager::KeyEvent_LaserShoot() {
    m_ShoulderCannonLeftLazerGun->StartFire();
    m_ShoulderCannonRightLazerGun->StartFire();
}

void Boss13CabActionManager::KeyEvent_DashAttack() {
    constexpr float WallDistance = 0.5f, Duration = 0.5f;
    DashForward(m_DashDistance, WallDistance, Duration);
    ActiveAttackObj("DashAttack");
    StartRoutine(CreateCoverOnSelfGround(m_LightOnGroundPrefab, Duration));
}

void Boss13CabActionManager::KeyEvent_FireOrIceAttack() {
    constexpr float Duration = 5;
    bool isFire = fireOrIce == FireOrIce::Fire;
    Sound::Post("Play_BOSS13_SprayLoop", object);
    ActiveAttackObj(isFire ? "FireAttack" : "IceAttack");
    for (float ahead : {1.0f, 2.0f, 3.0f}) {
        StartRoutine(
            CreateCoverOnForwardGround(isFire ? m_FireOnGroundPrefab : m_IceOnGroundPrefab, Duration, ahead));
    }
}
