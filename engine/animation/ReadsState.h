#pragma once

#include <string>

class StateBehaviour;
struct AnimatorState;

// For state behaviours that take something over from the rest of their state.
class ReadsState {
public:
    virtual ~ReadsState() = default;

    // Once, when the animator's file has been read. `before` is the behaviour of the same class that stands before this
    // one in the state, if any. Gives what is wrong, or nothing.
    virtual std::string ReadState(const AnimatorState& state, const StateBehaviour* before) = 0;
};
