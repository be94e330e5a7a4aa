/*
 * Turns a press into a virtual button of Input, down from Hold to Release; a negative action sends
 * nothing.
 */
#include "engine/ui/controls/TouchButton.h"

#include "engine/input/Input.h"

REGISTER_COMPONENT(TouchButton) {
    Property(
        "action", [](TouchButton& button) { return Value(button.action); }, &TouchButton::SetAction);
}

void TouchButton::Hold(const PointerEvent&) {
    if (action >= 0) Input::SetVirtualButton(action, true);
}

void TouchButton::Release() {
    if (action >= 0) Input::SetVirtualButton(action, false);
}
