#pragma once

#include "engine/Event.h"
#include "units/UnitEnums.h"
#include "units/attributes/UnitAttribute.h"

#include <string>

// What a unit has by nature.
struct UnitAttributeData {
    int AttackData = 10;
    int DefendData = 0;
    int HpData = 1;
    int MpData = 100;
    float MoveSpdData = 1;
    int HpRecoverData = 0;
    int MpRecoverData = 0;
    int HitDefendData = 0;
    float TurnSpdData = 15;   // read from here alone
};

// The top of a unit's attributes, with its present hit points, mana and stagger points. These keep their
// share when a maximum changes.
class UnitAttributeRoot : public UnitAttribute {
public:
    Event<StatusChangeType> OnUnitStatusChanged;
    bool HasInit = false;

    void SetData(const UnitAttributeData& data);   // takes effect with the next Calculate
    void Calculate() override;
    void Calculate(bool init);   // with `init` everything is full afterwards

    int HpCur() const { return hpCur; }
    int MpCur() const { return mpCur; }
    int HitDefendCur() const { return hitDefendCur; }
    void SetHpCur(int value);
    void SetMpCur(int value);
    void SetHitDefendCur(int value);

    // Of a maximum of 0 it is 0.
    float HpPercent() const { return Share(hpCur, HpMax); }
    float MpPercent() const { return Share(mpCur, MpMax); }
    float HitDefPercent() const { return Share(hitDefendCur, HitDefendMax); }
    void SetHpPercent(float value);
    void SetMpPercent(float value);
    void SetHitDefPercent(float value);

    void SafeTriggerEvent(StatusChangeType type) { OnUnitStatusChanged(type); }
    std::string ToString() const;   // for developers

private:
    static float Share(int value, int maximum) {
        return maximum == 0 ? 0.0f : static_cast<float>(value) / static_cast<float>(maximum);
    }
    void Write(int& current, int value, int maximum, StatusChangeType type);

    int hpCur = 0, mpCur = 0, hitDefendCur = 0;
};
