#pragma once

#include "bosses/BossControllerBase.h"

// The robot with a pilot in its cockpit.
class C1BossController : public BossControllerBase {
public:
    void OnTavrekBack() {}   // it has picked its pilot up again
};
