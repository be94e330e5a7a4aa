#pragma once

#include "units/UnitBase.h"

// Marks a collider outside its unit's own object: hits on it count for the unit.
class UnitExtraHitCollider : public Component {
public:
    void SetIn(Ref<UnitBase> unit) { master = unit; }
    Ref<UnitBase> GetOwnner() const { return master; }

    Ref<UnitBase> master;   // for data
};
