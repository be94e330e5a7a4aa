#pragma once

#include "engine/ui/controls/TouchControl.h"

// Holds down an action while a finger or the mouse is on it.
class TouchButton : public TouchControl {
public:
    int action = -1;

    void SetAction(const Value& value) { action = ReadAction(value); }

protected:
    void Hold(const PointerEvent& event) override;
    void Release() override;
};
