/*
 * Flies as a single-target bullet and, once spreadDelay has passed, replaces itself with a ring of
 * new bullets. The update runs the inherited flight first and only then looks at the timer, so a
 * bullet that is no longer workable after that step does not burst.
 */
#include "units/bullets/Bullet_DelaySpread.h"

#include "core/util/EngineExtendAPI.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletManager.h"

REGISTER_COMPONENT(Bullet_DelaySpread) {
    Field("spreadDelay", &Bullet_DelaySpread::spreadDelay);
    Field("spreadBullet", &Bullet_DelaySpread::spreadBullet);
    Field("burstEffect", &Bullet_DelaySpread::boomFX);
}

void Bullet_DelaySpread::Init() {
    Bullet_SingleTarget::Init();
    correctForward = true;
}

void Bullet_DelaySpread::OnSetDefaultData() {
    Bullet_SingleTarget::OnSetDefaultData();
    // Hidden again at each reset, since Spread leaves it switched on.
    boomFX->SetActive(false);
}

void Bullet_DelaySpread::UpdateBullet(float deltaTime) {
    Bullet_SingleTarget::UpdateBullet(deltaTime);
    if (IsWorkable() && Time::HasCome(timer, spreadDelay)) Spread();
}

void Bullet_DelaySpread::Spread() {
    constexpr int Count = 6;
    EngineExtendAPI::ReActive(boomFX);
    for (int i = 0; i < Count; ++i) {
        // Six bullets stand 60 degrees apart around the vertical axis: number 0 goes straight
        // ahead, number 3 turns by 180 degrees and goes back.
        Vec3 direction = AngleAxis(360.0f / Count * static_cast<float>(i), Up) * object->Forward();
        Ref<BulletBase> child =
            BulletManager::CreateBullet(spreadBullet, Position(), LookRotation(direction));
        child->DamageDataSet.Damage = DamageDataSet.Damage;
        child->SetBaseSpeed(baseSpeed).SetLifeTime(lifeTime).SetIn(MasterUnit, direction);
    }
    SetDead(false);
}
