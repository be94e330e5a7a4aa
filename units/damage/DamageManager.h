#pragma once

#include "engine/ResetAtStop.h"
#include "ui/hud/FloatingTextCreater.h"
#include "units/damage/UnitDamageInfo.h"

#include <functional>

// Every hit of a battle goes through DoDamage.
class DamageManager : public Component {
public:
    static inline Ref<DamageManager> instance;
    // After each hit on a unit, also on a dead one, with the corrected damage.
    static inline Event<const UnitDamageInfo&> OnAnyUnitReceiveDamageEvent;
    static inline const ResetAtStop reset{OnAnyUnitReceiveDamageEvent};

    static constexpr float DEFEND_FACTOR_RATE = 100;
    static constexpr float FontSizeFactor = 2;

    // `callBack` runs when the target has felt it; not for a dead one.
    static void DoDamage(UnitDamageInfo info, const std::function<void()>& callBack = {});
    // What is left of the damage by the attacker's bonuses and the target's defence.
    static void DamageCorrect(UnitDamageInfo& info);

    // The number over the target, of this share of the damage.
    static void ShowDamageFloatTextInfo(const UnitDamageInfo& info, float percent = 1);
    static FloatingText::TextType GetTextType(const UnitDamageInfo& info);
    static Color GetFontColor(const UnitDamageInfo& info);
    static int GetFontSize(float showedDam);

    void OnCreate() override;
};
