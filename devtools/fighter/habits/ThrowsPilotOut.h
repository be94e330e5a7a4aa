#pragma once

#include "devtools/fighter/FighterHabit.h"

// Fetches the robot's pilot and throws him: from the second time on he lands in the stands and stays there.
class ThrowsPilotOut : public FighterHabit {
public:
    bool Act(Fighter& fighter) override;

private:
    bool UseWhatItCarries(Fighter& fighter);   // false between two presses

    float nextPress = 0;
};
