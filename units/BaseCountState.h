#pragma once

#include "engine/Event.h"

// A flag that several can hold at once: it is on while more have set it than unset it.
class BaseCountState {
public:
    Event<bool> OnStateChangeEvent;   // with whether it was forced

    bool IsActive() const { return count > 0; }
    // By force it is on or off whatever the others say.
    void SetState(bool setable, bool forceSet) {
        if (forceSet) {
            Change(setable ? 1 : -1, true);
        } else {
            Change(count + (setable ? 1 : -1), false);
        }
    }
    void ClearState() { Change(0, true); }

private:
    void Change(int value, bool isForced) {
        bool wasActive = IsActive();
        count = value;
        if (IsActive() != wasActive) OnStateChangeEvent(isForced);
    }

    int count = 0;
};
