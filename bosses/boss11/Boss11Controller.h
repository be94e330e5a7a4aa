#pragma once

#include "bosses/BossControllerBase.h"

// The boss who fights with one kind of sword after another.
class Boss11Controller : public BossControllerBase {
public:
    int flySwordUsableByPlayerCount = 0;   // flying ones that the player has won, and may throw
};
