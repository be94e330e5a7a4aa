#pragma once

#include "engine/Component.h"
#include "units/UnitEvents.h"

// Lets one hit end the attack of a flying sword. The boss switches it on while the sword attacks, and looks
// whether it was hit.
class UnitAction_Boss11FlySwordStopMoveOnDamaged : public Component, public IUnitEventOnBeingHit {
public:
    bool IsUsable = false;
    bool shouldFlySwordAttackStop = false;

    UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo&) override {
        if (IsUsable) shouldFlySwordAttackStop = true;
        return {};
    }
};
