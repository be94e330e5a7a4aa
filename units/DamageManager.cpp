#include "units/DamageManager.h"

#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(DamageManager) { Order(-100); }

void DamageManager::OnCreate() { instance = this; }

void DamageManager::DoDamage(UnitDamageInfo info, const std::function<void()>& callBack) {
    DamageCorrect(info);
    if (!info.DamagedUnit) return;
    info.DamagedUnit->ReceiveDamage(info, callBack);
    OnAnyUnitReceiveDamageEvent(info);
}

// Every bonus drops what is left behind the point before the next one.
static void Multiply(int& damage, float factor) { damage = Truncate(factor * static_cast<float>(damage)); }

// Of the companion drone, which some bonuses leave out.
static bool IsFromRena(const UnitDamageInfo& info) {
    if (info.damageName == "LaserRena") return true;
    if (!info.DamageSource) return false;
    for (const char* name : {"Bullet_CleanRobotRena", "Bullet_FollowTargetRena", "Bullet_SingleTargetRena"}) {
        const Type* bullet = Type::Find(name);
        if (bullet && info.DamageSource->GetType().Is(*bullet)) return true;
    }
    return false;
}

// The player's attacks in the air: A1Air, A2Air, A3Air.
static bool IsAirAttack(const std::string& name) { return name.size() == 5 && name.ends_with("Air"); }

void DamageManager::DamageCorrect(UnitDamageInfo& info) {
    if (info.DamageType == DamageType::Fixed) return;
    static const UnitAttributeNode nobody;
    Ref<UnitBase> owner = info.DamageSource ? info.DamageSource->GetOwner() : nullptr;
    const UnitAttribute* attackerOrNobody = &nobody;
    if (owner) attackerOrNobody = &owner->statusBase;
    const UnitAttribute& attacker = *attackerOrNobody;

    if (info.IsCriDamage) Multiply(info.Damage, 2 + attacker.CriExtraDamageFactorMax);
    if (info.AtkType == AtkType::WeaponAtk) {
        if (info.DamagedUnit && info.DamagedUnit->IsWeaknessUnitPart()) {
            Multiply(info.Damage, 1 + attacker.ExtraWeaknessDamageFactorMax);
        }
        if (IsAirAttack(info.damageName)) Multiply(info.Damage, 1 + attacker.ExtraAirDamageFactorMax);
        if (!IsFromRena(info)) Multiply(info.Damage, 1 + attacker.ExtraDamageFactorExcludeRenaMax);
        Multiply(info.Damage, 1 + attacker.ExtraDamageFactorMax);
    }
    if (!info.DamagedUnit) return;
    // From -100 on the quotient would be endless or turn damage into healing.
    constexpr int LeastDefence = -99;
    int defence = std::max(info.DamagedUnit->statusBase.DefendMax, LeastDefence);
    Multiply(info.Damage, DEFEND_FACTOR_RATE / (static_cast<float>(defence) + DEFEND_FACTOR_RATE));
}

int DamageManager::GetFontSize(float) { return 30; }
void DamageManager::ShowDamageFloatTextInfo(const UnitDamageInfo&, float) {}
