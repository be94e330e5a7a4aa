// States of the figure that is steered by hand.
#include "engine/animation/Animator.h"
#include "yard/J3ActionControllerTest.h"

static J3ActionControllerTest& SteeringOf(const Animator& animator) {
    return *animator.object->GetAbove<J3ActionControllerTest>();
}

// It neither walks nor jumps while it strikes.
class AttackStateBehaviour : public StateBehaviour {
public:
    void OnEnter(const StateInfo&) override { Allow(false); }
    void OnExit(const StateInfo&) override { Allow(true); }

private:
    void Allow(bool isAllowed) {
        SteeringOf(*animator).SetIsJumpable(isAllowed);
        SteeringOf(*animator).SetIsMovable(isAllowed);
    }
};

class DashStateBehaviour : public StateBehaviour {
public:
    void OnEnter(const StateInfo&) override {
        SteeringOf(*animator).SetIsMovable(false);
        SteeringOf(*animator).DashAction();
    }
    void OnExit(const StateInfo&) override { SteeringOf(*animator).SetIsMovable(true); }
};

REGISTER_RECORD(AttackStateBehaviour) {}
REGISTER_RECORD(DashStateBehaviour) {}
