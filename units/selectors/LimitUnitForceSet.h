#pragma once

#include "engine/Convert.h"

class UnitBase;

// How a unit stands to another; a set of flags. In data files a list: ["Enemy", "Neutral"].
enum class LimitUnitForce { None = 0, Friendly = 1, Enemy = 2, Neutral = 4 };
constexpr LimitUnitForce operator|(LimitUnitForce a, LimitUnitForce b) {
    return static_cast<LimitUnitForce>(static_cast<int>(a) | static_cast<int>(b));
}
DECLARE_CONVERTER(LimitUnitForce);

// Which units an attack or skill may reach, seen from its master.
struct LimitUnitForceSet {
    Ref<UnitBase> MasterUnit;
    LimitUnitForce LimitMask = LimitUnitForce::None;
    bool getInvincible = true;
    bool includeSelfInFriendly = false;

    LimitUnitForceSet() = default;
    LimitUnitForceSet(Ref<UnitBase> master, LimitUnitForce limitMask, bool getInvincible,
                      bool includeSelfInFriendly);

    bool CheckUnit(Ref<UnitBase> unit) const { return CheckUnit(unit, MasterUnit); }
    // Throws without a master.
    bool CheckUnit(Ref<UnitBase> unit, Ref<UnitBase> masterUnit) const;
};
