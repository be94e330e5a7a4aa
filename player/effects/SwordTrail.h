#pragma once

#include "units/actions/behaviours/TempStateBehaviour.h"

class Trail;

// The part of a state in which the blade leaves a trail: not while it is raised, and not when somebody who is
// struck throws up the arms.
class SwordTrail : public TempStateBehaviour {
public:
    void OnAffect(const StateInfo&) override { Show(true); }
    void OnRelease(const StateInfo&) override { Show(false); }

private:
    void Show(bool isShown);
    Ref<Trail> trail;
};
