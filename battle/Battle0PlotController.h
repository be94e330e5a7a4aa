#pragma once

#include "engine/Component.h"

// The tutorial battle. There is nobody to fight yet: the story goes on in the rest room.
class Battle0PlotController : public Component {
public:
    void OnStart() override;

private:
    void GoOn();
};
