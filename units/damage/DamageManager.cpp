#include "units/damage/DamageManager.h"

#include "core/startup/SceneStartSetting.h"
#include "units/UnitBase.h"
#include "units/bullets/RenaBullet.h"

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
    return info.damageName == "LaserRena" || dynamic_cast<const RenaBullet*>(info.DamageSource.Get());
}

// The player's attacks in the air: A1Air, A2Air, A3Air.
static bool IsAirAttack(const std::string& name) { return name.size() == 5 && name.ends_with("Air"); }

void DamageManager::DamageCorrect(UnitDamageInfo& info) {
    if (info.DamageType == DamageType::Fixed) return;
    static const UnitAttributeNode nobody;
    Ref<UnitBase> owner = info.DamageSource ? info.DamageSource->GetOwner() : nullptr;
    const UnitAttribute& attacker = owner ? static_cast<const UnitAttribute&>(owner->statusBase) : nobody;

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

// --- The number over the target

int DamageManager::GetFontSize(float showedDam) {
    constexpr int Smallest = 30, Largest = 90;
    int size = Smallest;
    if (showedDam >= 180) {
        size = std::min(46 + RoundHalfToEven((showedDam - 180) / 50 * FontSizeFactor), Largest);
    } else if (showedDam > 80) {
        size = std::min(Smallest + RoundHalfToEven((showedDam - 80) / 15 * FontSizeFactor), Largest);
    }
    bool isCrowded =
        SceneStartSetting::instance && SceneStartSetting::instance->sceneType == SceneType::PerformanceMatch;
    return isCrowded ? RoundHalfToEven(static_cast<float>(size) * 0.6f) + 10 : size;
}

FloatingText::TextType DamageManager::GetTextType(const UnitDamageInfo& info) {
    if (info.DamagedUnit->hasSuperArmor) return FloatingText::TextType::Dodged;
    if (info.DamagedUnit->IsPlayerUnit()) return FloatingText::TextType::PlayerDamaged;
    return info.IsCriDamage ? FloatingText::TextType::Critical : FloatingText::TextType::Normal;
}

Color DamageManager::GetFontColor(const UnitDamageInfo& info) {
    switch (GetTextType(info)) {
        case FloatingText::TextType::Dodged: return FloatingText::hasSuperArmorColor;
        case FloatingText::TextType::PlayerDamaged: return FloatingText::playerDamagedColor;
        case FloatingText::TextType::Critical: return FloatingText::criticalDamageColor;
        default: return FloatingText::normalDamageColor;
    }
}

// Amounts grow with the chapters, and so does their font. On the screen only a blow that is heavy for whoever deals
// or takes it is large.
static float ScaleOf(const UnitDamageInfo& info, int shown, int fontSize) {
    constexpr float Usual = 34, Heavy = 58, HeavyAttack = 4, HeavyLoss = 0.2f;
    Ref<UnitBase> owner = info.DamageSource ? info.DamageSource->GetOwner() : nullptr;
    const UnitAttribute& taker = info.DamagedUnit->statusBase;
    const float limit = info.DamagedUnit->IsPlayerUnit() ? HeavyLoss * static_cast<float>(taker.HpMax)
                        : owner ? HeavyAttack * static_cast<float>(owner->statusBase.AttackMax)
                                : 0;
    const bool isHeavy = limit > 0 && static_cast<float>(shown) >= limit;
    return std::min((isHeavy ? Heavy : Usual) / static_cast<float>(fontSize), 1.0f);
}

void DamageManager::ShowDamageFloatTextInfo(const UnitDamageInfo& info, float percent) {
    if (info.HideDamInfoFloatText || !info.DamagedUnit) return;
    int shown = Truncate(static_cast<float>(info.Damage) * percent);
    if (shown < 1) return;
    UnitBase& target = *info.DamagedUnit;
    int size = GetFontSize(static_cast<float>(shown));
    float spread = target.IsPlayerUnit() ? 5 : 15;
    Ref<FloatingText> text = FloatingTextCreater::CreateWithRandomDirection(-spread, spread);
    if (!text) return;
    if (target.IsPlayerUnit()) {
        text->SetFontSize(size + 20).SetStayDuration(0.5f).SetTarget(target.object, true);
    } else {
        text->SetFontSize(size).SetStayDuration(info.IsCriDamage ? 0.3f : 0.1f);
        text->Set3DPosition(target.Position());
    }
    text->SetColor(GetFontColor(info)).SetIntegerTextType(GetTextType(info)).SetDistance(150);
    if (info.HitPosition != Zero) text->Set3DOffset(info.HitPosition - target.Position());
    text->object->SetLocalScale(ScaleOf(info, shown, text->FontSize()));
    text->Show("- " + std::to_string(shown));
}
