#pragma once

#include "units/damage/UnitDamageInfo.h"

// What all bullets of the companion drones have in common, whichever way they fly.
class RenaBullet {
public:
    bool forceSetCritDamage = false;   // by the gun
    virtual ~RenaBullet() = default;

protected:
    UnitDamageInfo ForceCritical(UnitDamageInfo info) const;
    static void TellOfHit(const UnitBase& unit);
};
