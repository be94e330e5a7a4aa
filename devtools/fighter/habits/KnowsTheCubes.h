#pragma once

#include "devtools/fighter/FighterHabit.h"

// Against Twenty-Seven: keeps away from the gate, picks up cubes before they are called back, and wastes no blow
// on bombs and beams.
class KnowsTheCubes : public FighterHabit {
public:
    bool collects = true;

    bool Act(Fighter& fighter) override;
    void OnUpdate() override;
};
