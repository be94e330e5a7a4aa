#pragma once

#include "devtools/fighter/FighterHabit.h"

// Spends the shows that it has earned, at some distance from the enemy.
class Performs : public FighterHabit {
public:
    float room = 9;   // units that it wants between them

    bool Act(Fighter& fighter) override;

    static bool CanPerform();
};
