#include "engine/ui/controls/Button.h"

REGISTER_COMPONENT(Button) {
    Property("text", &Button::CaptionText, &Button::SetCaptionText);
    Property("key", &Button::CaptionKey, &Button::SetCaptionKey);
    Operation("Click", &Button::Click);
}

void Button::Click() {
    if (IsInteractable()) onClick();
}

void Button::OnPointerClick(const PointerEvent&) { Click(); }

void Button::OnSubmit() {
    if (!IsInteractable()) return;
    Flash();
    Click();
}
