#pragma once

#include "engine/Ref.h"
#include "units/damage/DamageData.h"

#include <memory>
#include <string>

class DamagebleGameObj;
class UnitBase;

// One hit. Who attacks fills it in and hands it to DamageManager::DoDamage:
//
//     UnitDamageInfo info(unit->GetCriChance());
//     info.SetBaseData(damageSet).SetUnits(target, unit).SetHitPosition(point);
//     DamageManager::DoDamage(info);
//
// Copies share the push and fly data.
struct UnitDamageInfo {
    Ref<UnitBase> DamagedUnit;
    Ref<DamagebleGameObj> DamageSource;
    int Damage = 0;
    int HitPower = 0;
    ::DamageType DamageType = ::DamageType::Physical;
    ::AtkType AtkType = ::AtkType::SkillAtk;
    bool IsCriDamage = false;
    AttackMaterial AtkMaterial{};
    Vec3 HitPosition{0};                                       // zero when unknown
    std::shared_ptr<DamageHitExtraMovementData> HitPushData;   // may be none
    std::shared_ptr<::HitFlyData> HitFlyData;                  // may be none
    bool HideDamInfoFloatText = false;
    std::string damageName;
    int damageID = -1;           // of one swing of a hit box
    bool isUsedDamage = false;   // its unit has felt this attack already: no effect, no push
    bool shouldBeDone = true;

    UnitDamageInfo() = default;                 // never critical
    explicit UnitDamageInfo(float criChance);   // rolls for it

    UnitDamageInfo& SetBaseData(const DamageData& dataTemplate);
    UnitDamageInfo& SetUnits(Ref<UnitBase> damagedUnit, Ref<DamagebleGameObj> damageSource);
    UnitDamageInfo& SetHitPosition(const Vec3& hitPoint);
    void CalculateTotalDamageUseFactor(int damage, float factor);
    // With push and fly data of its own, and marked as used.
    UnitDamageInfo Clone() const;
};
