#pragma once

#include "engine/Component.h"
#include "units/UnitEnums.h"

class Slider;
class UnitBase;

// The small health bar over a unit. It begins below the unit, then stands by itself and follows it.
class UnitHpSlider : public Component {
public:
    Vec3 followedOffset{0, 0.5f, 0};
    Ref<Slider> hpSlider;   // below the object: hidden while there is nothing to show
    bool showOnFullHp = true;

    void OnStart() override;
    void OnUpdate() override;

private:
    void OnStatusChanged(StatusChangeType type);
    void ShowOrHide();

    Ref<UnitBase> targetUnit;
};
