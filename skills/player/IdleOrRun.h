#pragma once

#include "engine/animation/Animator.h"

// Whether the player stands or runs, and isn't about to do something else.
inline bool IsIdleOrRun(Ref<Animator> animator) {
    auto isFree = [](const StateInfo& state) { return state.Is("Idle") || state.Is("Run"); };
    return animator && isFree(animator->Current()) &&
           (!animator->IsInTransition() || isFree(animator->Next()));
}
