#include "engine/ui/controls/TouchButton.h"

#include "engine/input/Input.h"

REGISTER_COMPONENT(TouchButton) { Field("action", &TouchButton::action); }

void TouchButton::Hold(const PointerEvent&) {
    if (action >= 0) Input::SetVirtualButton(action, true);
}

void TouchButton::Release() {
    if (action >= 0) Input::SetVirtualButton(action, false);
}
