#pragma once

#include "devtools/fighter/FighterHabit.h"

// Doesn't strike the fencer while his shield is up, and steps back to see the riposte coming.
class GivesWayToParry : public FighterHabit {
public:
    bool Act(Fighter& fighter) override;
};
