#pragma once

#include "units/UnitEnums.h"
#include "units/movement/ExtraMovementData.h"

enum class AttackMaterial;

// What attacks, guns and bullets deal. A copy is independent of its original.
struct DamageData {
    AttackMaterial AtkMaterial{};
    ::DamageType DamageType = ::DamageType::Physical;
    ::AtkType AtkType = ::AtkType::SkillAtk;
    int Damage = 0;
    int HitPower = 0;   // staggers whoever has no more stagger points than this
    float HitBackDis = 0;
    DamageHitExtraMovementData HitPushData;
    ::HitFlyData HitFlyData;

    DamageData Clone() const { return *this; }
};
