#include "units/addons/LightBall.h"

#include "core/config/TagLayerConfig.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/BulletManager.h"

REGISTER_COMPONENT(LightBall) { Field("lightLifeTime", &LightBall::LightLifeTime); }

void LightBall::Hit(const UnitDamageInfo& info) {
    constexpr float LightSpeed = 100;   // units a second
    constexpr float Height = 0.6f;
    UnitBase::Hit(info);
    if (!info.DamageSource || info.DamageSource->object->Tag() != TagLayerConfig::PlayerTag) return;
    Vec3 place = Position() + Up * Height;
    Vec3 direction = Flat(info.HitPosition - info.DamageSource->Position());
    Ref<UnitBase> master = info.DamageSource->GetOwner();
    SetDead();
    Ref<BulletBase> light = BulletManager::CreateBullet("Bullet_DestructionLight", place, NoRotation);
    if (!light) return;
    light->SetLifeTime(LightLifeTime).SetBaseSpeed(LightSpeed);
    light->SetIn(master, direction);
}

void LightBall::DeadOver() {
    UnitBase::DeadOver();
    object->Destroy();
}
