#include "units/bullets/exploding/ExplodingBullet.h"

#include "player/effects/EffectFactory.h"
#include "units/damage/DamageManager.h"
#include "units/selectors/UnitSelectTool.h"

#include <algorithm>

REGISTER_COMPONENT(ExplodingBullet) {
    Field("explosionRange", &ExplodingBullet::ExplosionRange);
    Field("blastEffect", &ExplodingBullet::blastEffect);
}
REGISTER_COMPONENT(BulletMissile) {}
REGISTER_COMPONENT(Bullet_FireBall) {}

void ExplodingBullet::DeadAction() {
    BulletBase::DeadAction();
    Explode();
}

void ExplodingBullet::Explode() {
    if (!blastEffect.empty()) {
        if (Ref<EffectBase> blast = EffectFactory::CreateEffect(blastEffect))
            blast->object->SetPosition(Position());
    }
    DoDamageWork();
}

std::vector<Ref<UnitBase>> ExplodingBullet::EnemiesInRange() const {
    if (!MasterUnit) return {};
    LimitUnitForceSet enemies(MasterUnit, LimitUnitForce::Enemy, true, false);
    return UnitSelectTool::SelectAliveUnitInSphere(Position(), ExplosionRange, &enemies);
}

std::vector<Ref<UnitBase>> ExplodingBullet::OwnersInRange() const {
    std::vector<Ref<UnitBase>> owners;
    for (const Ref<UnitBase>& unit : EnemiesInRange()) {
        Ref<UnitBase> owner = unit->GetOwner();
        bool isNew = owner && std::ranges::find(owners, owner) == owners.end();
        if (isNew && owner->IsEnemyToUnit(MasterUnit)) owners.push_back(owner);
    }
    return owners;
}

void ExplodingBullet::DoDamageWork() {
    for (const Ref<UnitBase>& unit : EnemiesInRange()) DamageManager::DoDamage(GetDamageInfo(unit));
}

void Bullet_FireBall::DoDamageWork() {
    for (const Ref<UnitBase>& owner : OwnersInRange()) DamageManager::DoDamage(GetDamageInfo(owner));
}
