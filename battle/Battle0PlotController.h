#pragma once

#include "engine/Component.h"

// The tutorial battle. There is nobody to fight yet: the story goes on in the rest room.
class Battle0PlotController : public Component {
public:
    bool canRenaAttack = false;   // the companion may shoot

    void OnStart() override;

private:
    void GoOn();
};
