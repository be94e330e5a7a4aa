#pragma once

#include "engine/Component.h"

// Beside the flowchart that tells where the cube boss's gate leads.
class Battle10EndingPlotController : public Component {
public:
    void EndMatch();   // lost, without the usual fading out
};
