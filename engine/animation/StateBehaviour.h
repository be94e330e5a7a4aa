#pragma once

#include "engine/Type.h"
#include "engine/animation/StateInfo.h"

class Animator;

// Something that a state does beside its poses. A class registers its fields with REGISTER_RECORD and is
// named in the animator file, inside the state:
//
//     "Dodge": { ..., "Invincible": { "from": 0.2, "to": 0.6 } }
//
// Every animator has its own set, whose fields code may change: animator->Find<Invincible>("Dodge").
class StateBehaviour : public Referable {
public:
    Animator* animator = nullptr;   // set before the first call

    virtual void OnEnter(const StateInfo&) {}
    // In each frame after that, with the new time; also before a state is left.
    virtual void OnUpdate(const StateInfo&) {}
    // Also when the state is cut short or its object goes to sleep.
    virtual void OnExit(const StateInfo&) {}
};
