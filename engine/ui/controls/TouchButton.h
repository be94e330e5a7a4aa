#pragma once

#include "engine/ui/controls/TouchControl.h"

// Holds down an action while a finger or the mouse is on it.
class TouchButton : public TouchControl {
public:
    int action = -1;

protected:
    void Hold(const PointerEvent& event) override;
    void Release() override;
};
