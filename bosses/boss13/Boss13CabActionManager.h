#pragma once

#include "bosses/boss13/Boss13ActionsBase.h"

class GunBase;

// The shots, the dash and the sprays of General Flotilla's cab.
class Boss13CabActionManager : public Boss13ActionsBase {
public:
    enum class FireOrIce { Fire = 0, Ice = 1 };

    Ref<SceneObject> m_LightOnGroundPrefab, m_FireOnGroundPrefab, m_IceOnGroundPrefab;
    Ref<GunBase> m_ShoulderCannonLeftLazerGun, m_ShoulderCannonRightLazerGun;
    float m_DashDistance = 15;
    FireOrIce fireOrIce = FireOrIce::Fire;   // what it sprays next

    Boss13CabActionManager() : Boss13ActionsBase(1) {}

    void KeyEvent_Cab_StartSound();
    void KeyEvent_BOSS13_Cab_RushChargeSound();
    void KeyEvent_StopFX();
    void KeyEvent_LaserShoot();
    void KeyEvent_DashAttack();
    void KeyEvent_FireOrIceAttack();
};
