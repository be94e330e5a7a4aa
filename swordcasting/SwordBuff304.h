#pragma once

#include "swordcasting/SwordBuffBase.h"

// A longer dash.
class SwordBuff304 : public SwordBuffBase {
public:
    int baseValue = 15;   // percent; 30 for a whole suit
};
