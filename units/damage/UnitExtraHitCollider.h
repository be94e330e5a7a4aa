#pragma once

#include "units/UnitBase.h"

// Marks a collider outside its unit's own object: hits on it count for the unit.
class UnitExtraHitCollider : public Component {
public:
    Ref<UnitBase> master;
};
