#pragma once

#include "units/UnitBase.h"

// Gives a boss the hit points and attack of the chosen level, and its parts their shares.
class BossLevelStatusSet : public Component {
public:
    static constexpr float MultiBossHpFixedFactor = 0.6f;

    float actualHPRate = 1;
    bool UseMultiBossHpFixedFactor = false;   // one of several bosses
    bool IsApplyCheatReduce = true;           // takes what the player has bought once

    void UnitPartsUpdate();
    void OnCreate() override;

private:
    void OnSimpleUnitEvent(UnitBase::SimpleUnitEventType type);
    Ref<UnitBase> self;
};
