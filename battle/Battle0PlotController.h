#pragma once

#include "engine/Component.h"

// The plot of the tutorial battle. Its mere presence makes a battle the tutorial.
class Battle0PlotController : public Component {
public:
    bool canRenaAttack = false;   // the companion may shoot
};
