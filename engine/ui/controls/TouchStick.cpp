/*
 * Turns the finger's distance from an origin into a pull at most 1 long. Hold chooses the origin
 * and OnDrag measures from it; Set passes changes on to the axes, the handle and the listeners,
 * and Release brings all back to zero.
 */
#include "engine/ui/controls/TouchStick.h"

#include "engine/input/Input.h"
#include "engine/ui/Rect.h"

#include <glm/geometric.hpp>

REGISTER_COMPONENT(TouchStick) {
    Property(
        "horizontal", [](TouchStick& s) { return Value(s.horizontal); }, &TouchStick::SetHorizontal);
    Property(
        "vertical", [](TouchStick& s) { return Value(s.vertical); }, &TouchStick::SetVertical);
    Field("radius", &TouchStick::radius);
    Field("deadZone", &TouchStick::deadZone);
    Field("fromTouch", &TouchStick::fromTouch);
}

void TouchStick::Hold(const PointerEvent& event) {
    finger = event.id;
    if (Ref<Rect> rect = Get<Rect>()) {
        origin = fromTouch ? rect->FromScreen(event.position) : rect->LocalBox().Center();
    }
    // A press away from the middle pulls at once. `finger` must be set by now, or OnDrag would
    // ignore the event.
    OnDrag(event);
}

void TouchStick::Release() {
    finger = -1;
    Set({0, 0});
}

void TouchStick::OnDrag(const PointerEvent& event) {
    Ref<Rect> rect = Get<Rect>();
    if (event.id != finger || !rect) return;
    // With a radius of 110, 55 units give 0.5, and 10 units give 0.09, which the default dead zone
    // turns to 0.
    Vec2 way = (rect->FromScreen(event.position) - origin) / std::max(radius, 1.0f);
    float length = glm::length(way);
    if (length < deadZone) way = {0, 0};
    Set(length > 1 ? way / length : way);
}

void TouchStick::Set(const Vec2& now) {
    if (pull == now) return;
    pull = now;
    if (horizontal >= 0) Input::SetVirtualAxis(horizontal, pull.x);
    if (vertical >= 0) Input::SetVirtualAxis(vertical, pull.y);
    Ref<SceneObject> handle = object->FindBelow("Handle");
    // Follows the limited pull, so the handle stops at the radius however far the finger goes.
    if (Ref<Rect> rect = handle ? handle->Get<Rect>() : nullptr) rect->SetAnchoredPosition(pull * radius);
    onMoved(pull);
}
