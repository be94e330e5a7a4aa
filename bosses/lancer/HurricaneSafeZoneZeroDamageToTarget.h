#pragma once

#include "engine/Component.h"
#include "units/hitboxes/AtkExtraProgress.h"

// Beside the storm's hit box: whoever stands in the safe zone around the boss is spared.
class HurricaneSafeZoneZeroDamageToTarget : public Component, public IAtkExtraProgressOnDamage {
public:
    UnitDamageInfo ExtraProgressDamageInfo(UnitDamageInfo info) override;
};
