// States of Ironhoof's animator that tell its controller of themselves.
#include "bosses/ironhoof/A1BossController.h"
#include "engine/animation/Animator.h"
#include "units/actions/behaviours/TempStateBehaviour.h"

// None above a model that is only on show.
static Ref<A1BossController> MechOf(const Animator& animator) {
    return animator.object->GetAbove<A1BossController>();
}

class A1BossProvocationState : public StateBehaviour {
public:
    void OnEnter(const StateInfo&) override {
        if (auto mech = MechOf(*animator)) mech->OnProvocationEnter();
    }
    void OnExit(const StateInfo&) override {
        if (auto mech = MechOf(*animator)) mech->OnProvocationExit();
    }
};

class A1BossRebootState : public StateBehaviour {
public:
    void OnExit(const StateInfo&) override {
        if (auto mech = MechOf(*animator)) mech->ReBootEnd();
    }
};

class A1BossStartJumpToTargetState : public StateBehaviour {
public:
    void OnExit(const StateInfo&) override {
        if (auto mech = MechOf(*animator)) mech->JumpToTargetAnimatorCallback();
    }
};

class A1BossStartLocalJumpState : public StateBehaviour {
public:
    void OnExit(const StateInfo&) override {
        if (auto mech = MechOf(*animator)) mech->LocalSmallJump();
    }
};

REGISTER_RECORD(A1BossProvocationState) {}
REGISTER_RECORD(A1BossRebootState) {}
REGISTER_RECORD(A1BossStartJumpToTargetState) {}
REGISTER_RECORD(A1BossStartLocalJumpState) {}
