#pragma once

#include "swordcasting/entities/EntityTemplate.h"

struct FunctionalityExpandItemEntityInfo {};

// An item that gives the player something to do or a better chance: a first-aid kit, a ticket.
class FunctionalityExpandItem : public EntityTemplate<ItemConfigInfoBase, FunctionalityExpandItemEntityInfo> {
};
