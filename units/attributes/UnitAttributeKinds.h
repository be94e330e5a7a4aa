/*
 * Lists a unit's attributes as tables, each row joining two printable names to two pointers to
 * members of UnitAttribute. Code that loops over both tables, as UnitAttributeRoot::ToString does,
 * reads the values through those pointers and names no attribute itself. An attribute with a row
 * here therefore turns up in such loops, in the order of the rows.
 */
#pragma once

#include "units/attributes/UnitAttribute.h"

// What a unit's attributes are, one row a kind. Sums and printouts go through these.
template <class T>
struct AttributeKind {
    // The second name is stored and not made by adding Max to the first:
    // ExtraDamageExcludeRenaFactor goes with ExtraDamageFactorExcludeRenaMax.
    const char *name, *maximumName;
    T UnitAttribute::*own;
    T UnitAttribute::*maximum;
};

inline constexpr AttributeKind<int> WholeAttributes[] = {
    {"Hp", "HpMax", &UnitAttribute::Hp, &UnitAttribute::HpMax},
    {"Mp", "MpMax", &UnitAttribute::Mp, &UnitAttribute::MpMax},
    {"HpRecover", "HpRecoverMax", &UnitAttribute::HpRecover, &UnitAttribute::HpRecoverMax},
    {"MpRecover", "MpRecoverMax", &UnitAttribute::MpRecover, &UnitAttribute::MpRecoverMax},
    {"HitDefend", "HitDefendMax", &UnitAttribute::HitDefend, &UnitAttribute::HitDefendMax},
    {"Attack", "AttackMax", &UnitAttribute::Attack, &UnitAttribute::AttackMax},
    {"Defend", "DefendMax", &UnitAttribute::Defend, &UnitAttribute::DefendMax},
};
// A table of its own, because the value's type is part of a pointer to member: int and float
// members can't share a row type.
inline constexpr AttributeKind<float> FractionalAttributes[] = {
    {"MoveSpd", "MoveSpdMax", &UnitAttribute::MoveSpd, &UnitAttribute::MoveSpdMax},
    {"CriChance", "CriChanceMax", &UnitAttribute::CriChance, &UnitAttribute::CriChanceMax},
    {"ExtraDamageFactor", "ExtraDamageFactorMax", &UnitAttribute::ExtraDamageFactor,
     &UnitAttribute::ExtraDamageFactorMax},
    {"ExtraDamageExcludeRenaFactor", "ExtraDamageFactorExcludeRenaMax",
     &UnitAttribute::ExtraDamageExcludeRenaFactor, &UnitAttribute::ExtraDamageFactorExcludeRenaMax},
    {"CriExtraDamageFactor", "CriExtraDamageFactorMax", &UnitAttribute::CriExtraDamageFactor,
     &UnitAttribute::CriExtraDamageFactorMax},
    {"ExtraWeaknessDamageFactor", "ExtraWeaknessDamageFactorMax", &UnitAttribute::ExtraWeaknessDamageFactor,
     &UnitAttribute::ExtraWeaknessDamageFactorMax},
    {"ExtraAirDamageFactor", "ExtraAirDamageFactorMax", &UnitAttribute::ExtraAirDamageFactor,
     &UnitAttribute::ExtraAirDamageFactorMax},
};
