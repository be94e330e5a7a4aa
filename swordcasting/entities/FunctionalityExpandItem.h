#pragma once

#include "swordcasting/entities/EntityTemplate.h"

// An item that gives the player something to do or a better chance: a first-aid kit, a ticket.
class FunctionalityExpandItem : public EntityTemplate<ItemConfigInfoBase> {};
