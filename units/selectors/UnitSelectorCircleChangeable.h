#pragma once

#include "engine/tween/Curve.h"
#include "units/selectors/UnitSelector.h"

// A ring that spreads over the ground: reaches whoever stands in its front.
class UnitSelectorCircleChangeable : public UnitSelector {
public:
    float BiggestRadius = 0;
    Curve RadiusCurve;             // over the run, as a share of the biggest radius
    float SelectorRadius = 0.3f;   // how broad the front is
    float CurrentRadius = 0;

    bool IsInCircleWaveRange(Ref<UnitBase> unit) const;

    void OnInit() override;
    bool UnitTriggerCondition(Ref<UnitBase> unit) override;
    void ResetSelf() override;
    void SelectorStart() override;

private:
    Routine Spread();

    std::vector<Vec3> defaultScale;   // of each collider
};
