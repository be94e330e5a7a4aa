#pragma once

#include "units/UnitBase.h"

// The unit that has to fall for the boss to be beaten.
class BossCoreBase : public UnitBase {
public:
    int bossID = -1;   // number of the boss's scene
};
