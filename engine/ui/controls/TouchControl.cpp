#include "engine/ui/controls/TouchControl.h"

#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"

REGISTER_COMPONENT(TouchControl) { Property("visible", &TouchControl::IsVisible, &TouchControl::SetVisible); }

TouchControl::TouchControl() {
    navigation = NavigationMode::None;
    staysPressed = true;
}

int TouchControl::ReadAction(const Value& value) {
    return value.IsText() ? Input::ActionNumber(value.AsText()) : static_cast<int>(value.AsInt(-1));
}

bool TouchControl::IsVisible() const {
    Ref<CanvasGroup> group = Get<CanvasGroup>();
    return !group || group->alpha > 0;
}

void TouchControl::SetVisible(bool value) {
    if (value != IsVisible()) CanvasGroup::Of(*object).alpha = value ? 1 : 0;
}

void TouchControl::OnPointerDown(const PointerEvent& event) {
    if (holder >= 0 || !IsInteractable()) return;   // a second finger changes nothing
    holder = event.id;
    Control::OnPointerDown(event);
    Hold(event);
}

void TouchControl::OnPointerUp(const PointerEvent& event) {
    if (event.id != holder) return;
    // Listeners see the end of the press while a stick still has its last value.
    Control::OnPointerUp(event);
    End();
}

void TouchControl::End() {
    if (std::exchange(holder, -1) >= 0) Release();
}

void TouchControl::OnDisable() {
    End();
    Control::OnDisable();
}

// Switched off in the middle of a press, it lets go.
void TouchControl::OnLateUpdate() {
    if (holder >= 0 && !IsInteractable()) {
        End();
        isPressed = false;
    }
    Control::OnLateUpdate();
}
