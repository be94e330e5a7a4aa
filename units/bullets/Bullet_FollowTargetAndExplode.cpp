#include "units/bullets/Bullet_FollowTargetAndExplode.h"

#include "units/UnitBase.h"
#include "units/damage/DamageManager.h"
#include "units/selectors/LimitUnitForceSet.h"
#include "units/selectors/UnitSelectTool.h"

#include <algorithm>

REGISTER_COMPONENT(Bullet_FollowTargetAndExplode) {
    Field("explosionRange", &Bullet_FollowTargetAndExplode::ExplosionRange);
    Field("followCurve", &Bullet_FollowTargetAndExplode::followCurve);
}

void Bullet_FollowTargetAndExplode::OnSetDefaultData() {
    DamageDataSet.AtkMaterial = AttackMaterial::Metal;
    homing.Restart();
}

void Bullet_FollowTargetAndExplode::DeadAction() {
    BulletBase::DeadAction();
    if (!MasterUnit) return;
    // A boss is hurt once, however many of its parts are in range.
    LimitUnitForceSet enemies(MasterUnit, LimitUnitForce::Enemy, true, true);
    std::vector<Ref<UnitBase>> owners;
    for (const Ref<UnitBase>& unit :
         UnitSelectTool::SelectAliveUnitInSphere(Position(), ExplosionRange, &enemies)) {
        Ref<UnitBase> owner = unit->GetOwner();
        if (owner && std::ranges::find(owners, owner) == owners.end()) owners.push_back(owner);
    }
    for (const Ref<UnitBase>& owner : owners) {
        if (owner->IsEnemyToUnit(MasterUnit)) DamageManager::DoDamage(GetDamageInfo(owner));
    }
}
