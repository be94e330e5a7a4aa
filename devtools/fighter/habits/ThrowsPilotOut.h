#pragma once

#include "devtools/fighter/FighterHabit.h"

// Fetches the robot's pilot, carries him to the fence and throws him over it, so that he repairs nothing.
class ThrowsPilotOut : public FighterHabit {
public:
    bool Act(Fighter& fighter) override;

private:
    void CarryToFence(Fighter& fighter);

    float nextPress = 0;
};
