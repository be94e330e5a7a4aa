/*
 * A pointer click and a submit both end in Click; a submit flashes first, as no press shows it.
 */
#include "engine/ui/controls/Button.h"

REGISTER_COMPONENT(Button) {
    Property("text", &Button::CaptionText, &Button::SetCaptionText);
    Property("key", &Button::CaptionKey, &Button::SetCaptionKey);
    Field("onClick", &Button::calls);
    Operation("Click", &Button::Click);
}

void Button::Click() {
    if (!IsInteractable()) return;
    onClick();
    // Runs over a copy, so a call may change the list.
    for (const ObjectCall& call : std::vector<ObjectCall>(calls)) call.Run();
}

void Button::OnPointerClick(const PointerEvent&) { Click(); }

void Button::OnSubmit() {
    if (!IsInteractable()) return;
    Flash();
    Click();
}
