#include "units/attributes/BaseCountState.h"

void BaseCountState::SetState(bool setable, bool forceSet) {
    bool wasActive = IsActive();
    if (forceSet) {
        count = setable ? 1 : -1;
    } else {
        count += setable ? 1 : -1;
    }
    if (IsActive() != wasActive) OnStateChangeEvent(forceSet);
}

void BaseCountState::ClearState() {
    bool wasActive = IsActive();
    count = 0;
    if (wasActive) OnStateChangeEvent(true);
}
