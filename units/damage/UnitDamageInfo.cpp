#include "units/damage/UnitDamageInfo.h"

#include "engine/Random.h"
#include "units/UnitBase.h"
#include "units/damage/DamagebleGameObj.h"

UnitDamageInfo::UnitDamageInfo(float criChance) : IsCriDamage(Random::Value() <= criChance) {}

UnitDamageInfo& UnitDamageInfo::SetBaseData(const DamageData& dataTemplate) {
    AtkMaterial = dataTemplate.AtkMaterial;
    AtkType = dataTemplate.AtkType;
    Damage = dataTemplate.Damage;
    DamageType = dataTemplate.DamageType;
    HitPower = dataTemplate.HitPower;
    HitPushData = std::make_shared<DamageHitExtraMovementData>(dataTemplate.HitPushData);
    HitFlyData = std::make_shared<::HitFlyData>(dataTemplate.HitFlyData);
    if (AtkType != ::AtkType::WeaponAtk) IsCriDamage = false;
    return *this;
}

UnitDamageInfo& UnitDamageInfo::SetUnits(Ref<UnitBase> damagedUnit, Ref<DamagebleGameObj> damageSource) {
    DamagedUnit = damagedUnit;
    DamageSource = damageSource;
    return *this;
}

UnitDamageInfo& UnitDamageInfo::SetHitPosition(const Vec3& hitPoint) {
    HitPosition = hitPoint;
    return *this;
}

void UnitDamageInfo::CalculateTotalDamageUseFactor(int damage, float factor) {
    Damage = Truncate(static_cast<float>(damage) * factor);
}

UnitDamageInfo UnitDamageInfo::Clone() const {
    UnitDamageInfo copy = *this;
    if (HitPushData) copy.HitPushData = std::make_shared<DamageHitExtraMovementData>(*HitPushData);
    if (HitFlyData) copy.HitFlyData = std::make_shared<::HitFlyData>(*HitFlyData);
    copy.isUsedDamage = true;
    return copy;
}
