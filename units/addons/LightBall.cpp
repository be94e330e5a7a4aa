#include "units/addons/LightBall.h"

#include "core/config/TagLayerConfig.h"
#include "core/util/MessageBus.h"
#include "units/bullets/BulletManager.h"
#include "units/bullets/DestructionLight.h"

REGISTER_COMPONENT(LightBall) { Field("lightLifeTime", &LightBall::LightLifeTime); }

void LightBall::Hit(const UnitDamageInfo& info) {
    constexpr float Height = 0.6f;
    UnitBase::Hit(info);
    if (!info.DamageSource || info.DamageSource->object->Tag() != TagLayerConfig::PlayerTag) return;
    Vec3 place = Position() + Up * Height;
    // A blade that swings round strikes it from where it doesn't point; then no hit position is known.
    Vec3 struck = info.HitPosition == Zero ? Position() : info.HitPosition;
    Vec3 direction = Flat(struck - info.DamageSource->Position());
    Ref<UnitBase> master = info.DamageSource->GetOwner();
    MessageBus::Broadcast("GameEvent_LightBallOnHit", info);
    SetDead();
    Ref<BulletBase> light = BulletManager::CreateBullet(DestructionLight::Template, place, NoRotation);
    if (!light) return;
    light->SetLifeTime(LightLifeTime).SetBaseSpeed(DestructionLight::DefaultSpeed);
    light->SetIn(master, direction);
}

void LightBall::DeadOver() {
    UnitBase::DeadOver();
    object->Destroy();
}
