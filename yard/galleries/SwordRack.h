#pragma once

#include "engine/Component.h"

// Lays out all swords of the game in rows, and after them some that are mixed of their parts.
class SwordRack : public Component {
public:
    int columns = 4;
    int mixed = 7;
    Vec2 spacing{50, 17};   // in blocks

    void OnStart() override;
};
