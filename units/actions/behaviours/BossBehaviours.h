// States that tell whoever controls the unit of themselves.
#pragma once

#include "units/actions/behaviours/TempStateBehaviour.h"

class BossHitState : public UnitStateBehaviour {
public:
    void OnEnter(const StateInfo&) override;
};

class A1BossProvocationState : public StateBehaviour {
public:
    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;
};

class A1BossRebootState : public StateBehaviour {
public:
    void OnExit(const StateInfo&) override;
};

class A1BossStartJumpToTargetState : public StateBehaviour {
public:
    void OnExit(const StateInfo&) override;
};

class A1BossStartLocalJumpState : public StateBehaviour {
public:
    void OnExit(const StateInfo&) override;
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
