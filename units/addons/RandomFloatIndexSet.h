#pragma once

#include "units/actions/behaviours/ParameterBehaviours.h"

// Chooses one of several movements by a number of the animator, from 0 to MaxNum.
class RandomFloatIndexSet : public AutoSetParameter {
public:
    int MaxNum = 0;
    std::string RandomIntName;

    void AutoSet() override;
};
