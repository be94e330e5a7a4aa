#pragma once

#include "units/ExtraMovementData.h"
#include "units/HitConfigData.h"
#include "units/UnitEnums.h"

// What attacks, guns and bullets deal. A copy is independent of its original.
struct DamageData {
    AttackMaterial AtkMaterial = AttackMaterial::None;
    ::DamageType DamageType = ::DamageType::Physical;
    ::AtkType AtkType = ::AtkType::SkillAtk;
    int Damage = 0;
    int HitPower = 0;   // staggers whoever has no more stagger points than this
    float HitBackDis = 0;
    DamageHitExtraMovementData HitPushData;
    ::HitFlyData HitFlyData;

    DamageData Clone() const { return *this; }
};
