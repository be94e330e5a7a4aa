#include "bosses/lancer/BossHurricaneNormalGun.h"

REGISTER_COMPONENT(BossHurricaneNormalGun) {}

// Not in its first frame: the player's fires in the one in which it is made.
void BossHurricaneNormalGun::OnCreate() { OnBulletFired.Add(this, &BossHurricaneNormalGun::SetUp); }

BossHurricaneNormalGun& BossHurricaneNormalGun::SetForwardOffset(const Quat& forwardOffset) {
    settings.forwardOffset = forwardOffset;
    return *this;
}

BossHurricaneNormalGun& BossHurricaneNormalGun::SetBulletDelayMoveTime(float bulletDelayMoveTime) {
    settings.delayStartMove = bulletDelayMoveTime;
    return *this;
}

BossHurricaneNormalGun& BossHurricaneNormalGun::SetShouldChangeDirection(bool shouldChangeDirection,
                                                                         bool forceSetForwardOffset) {
    settings.shouldChangeDirection = shouldChangeDirection;
    settings.forceSetForwardOffset = forceSetForwardOffset;
    return *this;
}

BossHurricaneNormalGun& BossHurricaneNormalGun::SetPassUnit(bool passUnit) {
    m_PassUnit = passUnit;
    return *this;
}

BossHurricaneNormalGun& BossHurricaneNormalGun::SetBulletLifeTime(float bulletLifeTime) {
    m_SetBulletLifeTime = bulletLifeTime;
    return *this;
}

void BossHurricaneNormalGun::SetUp(Ref<BulletBase> bullet) {
    bullet->Get<Bullet_BossHurricane_NormalHurricane>()->settings = settings;
    bullet->object->SetParent(GetShootTransofrm());
    bullet->PassUnit = m_PassUnit;
    if (m_SetBulletLifeTime != 0) bullet->SetLifeTime(m_SetBulletLifeTime, true);
}

void BossHurricaneNormalGun::FireEnd() {
    settings = {};
    m_PassUnit = true;
    m_SetBulletLifeTime = 0;
    GunBase::FireEnd();
}
