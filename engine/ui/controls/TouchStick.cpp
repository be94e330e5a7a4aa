#include "engine/ui/controls/TouchStick.h"

#include "engine/input/Input.h"
#include "engine/ui/Rect.h"

#include <glm/geometric.hpp>

REGISTER_COMPONENT(TouchStick) {
    Field("horizontal", &TouchStick::horizontal);
    Field("vertical", &TouchStick::vertical);
    Field("radius", &TouchStick::radius);
}

void TouchStick::Hold(const PointerEvent& event) {
    finger = event.id;
    OnDrag(event);
}

void TouchStick::Release() {
    finger = -1;
    Set({0, 0});
}

void TouchStick::OnDrag(const PointerEvent& event) {
    Ref<Rect> rect = Get<Rect>();
    if (event.id != finger || !rect) return;
    Vec2 pull = (rect->FromScreen(event.position) - rect->LocalBox().Center()) / std::max(radius, 1.0f);
    float length = glm::length(pull);
    Set(length > 1 ? pull / length : pull);
}

void TouchStick::Set(const Vec2& now) {
    if (value == now) return;
    value = now;
    if (horizontal >= 0) Input::SetVirtualAxis(horizontal, value.x);
    if (vertical >= 0) Input::SetVirtualAxis(vertical, value.y);
    Ref<SceneObject> handle = object->FindBelow("Handle");
    if (Ref<Rect> rect = handle ? handle->Get<Rect>() : nullptr) rect->SetAnchoredPosition(value * radius);
    onMoved(value);
}
