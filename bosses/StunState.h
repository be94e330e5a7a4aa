#pragma once

#include "units/actions/behaviours/TempStateBehaviour.h"

// Ends with the unit's stun: "_stuning" becomes false, and who was thrown into the air stands again.
class StunState : public UnitStateBehaviour {
public:
    void OnUpdate(const StateInfo&) override;

private:
    Ref<UnitBase> unit;
};
