#include "player/drones/GunRenaActionManagers.h"

#include "bosses/guns/GunBase.h"
#include "core/util/CommonUtil.h"
#include "player/drones/Rena.h"
#include "units/UnitBase.h"
#include "units/bullets/PathBullets.h"
#include "units/movement/ParabolaMovementUtil.h"

REGISTER_COMPONENT(RedRenaActionManager) { Field("guns", &RedRenaActionManager::guns); }
REGISTER_COMPONENT(CleanRobotRenaActionManager) {}
REGISTER_COMPONENT(ModianRenaActionManager) {}

void RedRenaActionManager::OnSetIn() {
    RenaActionManagerBase::OnSetIn();
    for (const Ref<GunBase>& gun : guns) {
        gun->SetMasterUnit(MasterUnit());
        gun->OnBulletFired.Add(this, [this, gun](Ref<BulletBase> bullet) { OnBulletFired(*gun, bullet); });
    }
}

void RedRenaActionManager::KeyEvent_DoAttack() {
    for (const Ref<GunBase>& gun : guns) gun->StartFire();
}

void CleanRobotRenaActionManager::OnBulletFired(GunBase& gun, Ref<BulletBase> bullet) {
    constexpr float Ahead = 4, Nearest = 3, Farthest = 10, Speed = 15;
    Ref<SceneObject> aim = m_Rena->GetAimTarget();
    Vec3 target = aim ? aim->Position() : Position() + object->Forward() * Ahead;
    float distance = Clamp(Length(Flat(target - gun.Position())), Nearest, Farthest);
    // A drone that looks down too steeply has no speed that would get there.
    float launch = CommonUtil::GetParabolaStartSpdByDistance(distance, 1, gun.object);
    if (std::isfinite(launch)) gun.BulletSpd = launch;
    bullet->SetCustomMove(true);
    ParabolaMovementUtil::MoveBySpeed(bullet->object, bullet->Position(), target, Speed, false);
}

void ModianRenaActionManager::OnBulletFired(GunBase&, Ref<BulletBase> bullet) {
    if (bullet->Get<Bullet_FollowTarget>()) StartRoutine(SendToTarget(bullet));
}

Routine ModianRenaActionManager::SendToTarget(Ref<BulletBase> bullet) {
    co_await Seconds(0.2f);
    Ref<UnitBase> target = m_Rena->GetAimUnit();
    if (bullet && target) bullet->SetTarget(target);
}
