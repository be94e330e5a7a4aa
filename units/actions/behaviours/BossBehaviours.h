// States that tell a boss's controller of themselves.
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
