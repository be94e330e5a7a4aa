#pragma once

#include "bosses/UnitCore.h"

// Poison on the ground strikes with its hit box "PoisonOnground" from its first frame on, until whoever has
// spilled it takes it away.
class Poison_Onground : public UnitCore {
public:
    void OnStart() override;
};
