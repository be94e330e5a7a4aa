#pragma once

#include "engine/Component.h"

// The tutorial battle. Won or lost, the story goes on after it.
class Battle0PlotController : public Component {
public:
    bool canRenaAttack = false;   // the companion may shoot

    void OnCreate() override;
};
