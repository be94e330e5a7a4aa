/*
 * Keeps a unit's present hit points, mana and stagger points in step with their maxima and tells
 * listeners of changes. SetData copies the natural values in; Calculate then sums the maxima and
 * rescales the present values. Changes to the present values go through Write, which clamps and
 * fires the event, and the percent setters get there by way of the plain ones. One Calculate can
 * thus fire several events: those of the present values first, then one for the maxima together.
 */
#include "units/attributes/UnitAttributeRoot.h"

#include "engine/Math.h"
#include "engine/Type.h"
#include "engine/data/Text.h"
#include "units/attributes/UnitAttributeKinds.h"

#include <algorithm>

REGISTER_RECORD(UnitAttributeData) {
    Field("attack", &UnitAttributeData::AttackData);
    Field("defend", &UnitAttributeData::DefendData);
    Field("hp", &UnitAttributeData::HpData);
    Field("mp", &UnitAttributeData::MpData);
    Field("moveSpeed", &UnitAttributeData::MoveSpdData);
    Field("hpRecover", &UnitAttributeData::HpRecoverData);
    Field("mpRecover", &UnitAttributeData::MpRecoverData);
    Field("hitDefend", &UnitAttributeData::HitDefendData);
    Field("turnSpeed", &UnitAttributeData::TurnSpdData);
}

void UnitAttributeRoot::SetData(const UnitAttributeData& data) {
    Hp = data.HpData;
    Mp = data.MpData;
    MoveSpd = data.MoveSpdData;
    HpRecover = data.HpRecoverData;
    MpRecover = data.MpRecoverData;
    HitDefend = data.HitDefendData;
    Attack = data.AttackData;
    Defend = data.DefendData;
}

void UnitAttributeRoot::Calculate() {
    int oldHpMax = HpMax, oldMpMax = MpMax, oldHitDefendMax = HitDefendMax;
    float oldMoveSpdMax = MoveSpdMax;
    // The shares have to be read before Sum, since they divide by the maxima that it replaces.
    // With 50 of 100 hit points and a new maximum of 150, the share 0.5 gives 75.
    float hpShare = HpPercent(), mpShare = MpPercent(), hitDefendShare = HitDefPercent();

    Sum();

    StatusChangeType changed = StatusChangeType::None;
    if (HpMax != oldHpMax) {
        // Fires the Hp event at once, when HpMax is new already but mana and stagger points aren't
        // rescaled yet. The share of a maximum of 0 is 0, so a present value of 0 stays 0 when
        // that maximum grows.
        SetHpPercent(hpShare);
        changed = changed | StatusChangeType::HpMax;
    }
    if (MpMax != oldMpMax) {
        SetMpPercent(mpShare);
        changed = changed | StatusChangeType::MpMax;
    }
    if (HitDefendMax != oldHitDefendMax) {
        SetHitDefPercent(hitDefendShare);
        changed = changed | StatusChangeType::HitDefendMax;
    }
    if (MoveSpdMax != oldMoveSpdMax) changed = changed | StatusChangeType::MoveSpdMax;
    // One call carries all changed maxima joined by |, so a listener has to test for its flag and
    // not compare for equality.
    if (changed != StatusChangeType::None) SafeTriggerEvent(changed);
}

void UnitAttributeRoot::Calculate(bool init) {
    Calculate();
    if (init) {
        // Filling up needs the new maxima, so it follows Calculate. Listeners called on the way
        // still find HasInit as it was before.
        SetHpCur(HpMax);
        SetMpCur(MpMax);
        SetHitDefendCur(HitDefendMax);
    }
    HasInit = true;
}

void UnitAttributeRoot::Write(int& current, int value, int maximum, StatusChangeType type) {
    int old = current;
    // The bound of 0 is applied last, so a negative maximum gives 0 too. At 100 of 100, asking for
    // 120 leaves 100 and still fires, while asking for 100 fires nothing.
    current = std::max(0, std::min(value, maximum));
    // What was asked for counts, also when it was too much.
    if (value != old) SafeTriggerEvent(type);
}

void UnitAttributeRoot::SetHpCur(int value) { Write(hpCur, value, HpMax, StatusChangeType::Hp); }
void UnitAttributeRoot::SetMpCur(int value) { Write(mpCur, value, MpMax, StatusChangeType::Mp); }
void UnitAttributeRoot::SetHitDefendCur(int value) {
    Write(hitDefendCur, value, HitDefendMax, StatusChangeType::HitDefend);
}

void UnitAttributeRoot::SetHpPercent(float value) {
    // Rounding up keeps a small share from becoming 0: 1 of 100 hit points under a new maximum of
    // 50 is 0.5, which gives 1.
    SetHpCur(Ceiling(Clamp01(value) * static_cast<float>(HpMax)));
}
void UnitAttributeRoot::SetMpPercent(float value) {
    SetMpCur(Ceiling(Clamp01(value) * static_cast<float>(MpMax)));
}
void UnitAttributeRoot::SetHitDefPercent(float value) {
    SetHitDefendCur(Ceiling(Clamp01(value) * static_cast<float>(HitDefendMax)));
}

std::string UnitAttributeRoot::ToString() const {
    std::string text;
    auto add = [&](const char* name, auto value) {
        text += std::string(name) + ":" + Text::Write(value) + "\n";
    };
    add("HpCur", hpCur);
    add("MpCur", mpCur);
    add("HitDefendCur", hitDefendCur);
    add("HpPercent", HpPercent());
    add("MpPercent", MpPercent());
    add("HitDefPercent", HitDefPercent());
    add("HasInit", HasInit);
    // Generic, because the two tables differ in row type and length.
    auto addKinds = [&](const auto& kinds) {
        for (const auto& kind : kinds) {
            add(kind.name, this->*kind.own);
            add(kind.maximumName, this->*kind.maximum);
        }
    };
    addKinds(WholeAttributes);
    addKinds(FractionalAttributes);
    return text;
}
