#pragma once

#include "bosses/guns/GunBase.h"
#include "bosses/lancer/HurricaneBullets.h"

// Fires hurricanes. What is set here holds until the end of the next burst:
//
//     gun->SetBulletDelayMoveTime(0.5f).SetShouldChangeDirection(true, false).StartFire();
class BossHurricaneNormalGun : public GunBase {
public:
    BossHurricaneNormalGun& SetForwardOffset(const Quat& forwardOffset);
    BossHurricaneNormalGun& SetBulletDelayMoveTime(float bulletDelayMoveTime);
    BossHurricaneNormalGun& SetShouldChangeDirection(bool shouldChangeDirection, bool forceSetForwardOffset);
    BossHurricaneNormalGun& SetPassUnit(bool passUnit);
    BossHurricaneNormalGun& SetBulletLifeTime(float bulletLifeTime);   // 0: that of the gun

    void FireEnd() override;
    void OnCreate() override;

private:
    void SetUp(Ref<BulletBase> bullet);

    HurricaneSettings settings;
    bool m_PassUnit = true;
    float m_SetBulletLifeTime = 0;
};
