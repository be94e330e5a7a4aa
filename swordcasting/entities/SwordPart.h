#pragma once

#include "swordcasting/entities/EntityTemplate.h"

struct SwordPartEntityInfo {
    bool isUsing = false;   // in the player's sword
    int level = 0;
};

// One of the eight parts of a sword.
class SwordPart : public EntityTemplate<ItemConfigInfoBase, SwordPartEntityInfo> {};
