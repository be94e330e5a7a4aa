#pragma once

#include "engine/animation/StateBehaviour.h"

#include <string>

// Tells the form on the animator's object that its "Show" or "Hide" state has played through, or was left
// before that; once for each visit of the state.
class UIAnimationEndEvent : public StateBehaviour {
public:
    std::string eventName;

    void OnEnter(const StateInfo&) override { hasSent = false; }
    void OnUpdate(const StateInfo& state) override;
    void OnExit(const StateInfo&) override { Send(); }

private:
    void Send();
    bool hasSent = true;
};
