// States that tell whoever controls the unit of themselves.
#pragma once

#include "units/actions/behaviours/TempStateBehaviour.h"

// It goes down away from the player, who then stands before it and not in the middle of it; on the sand, also
// out of a leap.
class FallAway : public UnitStateBehaviour {
public:
    float room = 3.5f;   // units between the player and where the boss has stood up
    float time = 0.6f;   // seconds until it has turned and is there

    void OnEnter(const StateInfo&) override;
};

// Of a figure that is steered by hand, for trying moves: it neither walks nor jumps while it strikes.
class AttackStateBehaviour : public StateBehaviour {
public:
    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;
};

// The same figure dashes.
class DashStateBehaviour : public StateBehaviour {
public:
    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;
};
