#pragma once

#include "units/UnitBase.h"
#include "units/UnitEvents.h"

// A bin that spills rubbish when it is struck: the harder, the more.
class RubbishBinUnitBase : public UnitBase, public IUnitEventOnBeingHit {
public:
    int rubbishBaseCount = 2;

    UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo& info) override;
};
