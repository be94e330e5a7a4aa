#pragma once

#include "engine/Event.h"

// A state that several sources may want at once. Each raises and lowers it in pairs; it is active while more
// raises than lowers are outstanding.
class BaseCountState {
public:
    // When IsActive() has changed, with whether it was forced.
    Event<bool> OnStateChangeEvent;

    bool IsActive() const { return count > 0; }
    int StateCount() const { return count; }

    // Forced, it forgets all others: one raise is outstanding then, or one is owed.
    void SetState(bool setable, bool forceSet = false);
    void ClearState();

private:
    int count = 0;
};
