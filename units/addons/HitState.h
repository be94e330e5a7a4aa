#pragma once

#include "engine/animation/StateBehaviour.h"

#include <string>

// Of the states in which a unit reels from a hit: picks one of several movements, and stuns it afterwards.
class HitState : public StateBehaviour {
public:
    float StunTime = 1;          // seconds
    int HitAnimationNum = 0;     // how many there are
    std::string RandomIntName;   // the parameter that chooses

    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;
};
