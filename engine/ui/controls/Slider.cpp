/*
 * Keeps the wanted value as given and fits it into the range whenever it is read. Each change ends
 * in ShowValue, which places the parts by their anchors. A mouse press sets the value at once,
 * while a touch stays open until a tap or the way of the drag decides. If it means the list around
 * the slider, the whole drag is handed on to that list.
 */
#include "engine/ui/controls/Slider.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/Rect.h"

#include <glm/geometric.hpp>

REGISTER_COMPONENT(Slider) {
    Property("min", &Slider::Min, &Slider::SetMin);
    Property("max", &Slider::Max, &Slider::SetMax);
    Field("whole", &Slider::whole);
    Property("value", &Slider::Value, &Slider::SetValueSilently);
    Field("step", &Slider::step);
    Field("vertical", &Slider::vertical);
    Operation("SetValue", &Slider::SetValue);
}

// Kept as it was set: in a data file the range may come after the value.
float Slider::Value() const { return Fitting(value); }

float Slider::Fitting(float wanted) const {
    // If max lies below min, as it may while the two are set one by one, the range is min alone.
    float fitting = Clamp(wanted, min, std::max(min, max));
    return whole ? std::round(fitting) : fitting;
}

float Slider::Part() const { return max > min ? (Value() - min) / (max - min) : 0; }

void Slider::SetValue(float wanted) {
    float before = Value();
    SetValueSilently(wanted);
    // Compares fitted values: at the upper end, a wish for still more raises no event.
    if (Value() != before) onChanged(Value());
}

void Slider::SetValueSilently(float wanted) {
    value = wanted;
    ShowValue();
}

void Slider::SetRange(float low, float high) {
    float before = Value();
    min = low;
    max = high;
    ShowValue();
    // An inactive slider changes its range without the event.
    if (object->IsActiveInHierarchy() && Value() != before) onChanged(Value());
}

void Slider::ShowValue() {
    const int axis = vertical ? 1 : 0;
    auto reach = [&](const char* name, float low, float high) {
        Ref<SceneObject> part = object->FindBelow(name);
        Ref<Rect> rect = part ? part->Get<Rect>() : nullptr;
        if (!rect) return;
        Vec2 anchorMin = rect->AnchorMin(), anchorMax = rect->AnchorMax();
        anchorMin[axis] = low;
        anchorMax[axis] = high;
        rect->SetAnchors(anchorMin, anchorMax);
    };
    // "Fill" spans from the start to the value; "Handle" has both anchors on it. Either may be
    // missing.
    reach("Fill", 0, Part());
    reach("Handle", Part(), Part());
}

void Slider::OnCreate() {
    Control::OnCreate();
    // From here on the fitted value replaces the one that was read: 15 in a range of 0 to 10
    // becomes 10.
    value = Value();
    ShowValue();
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    meaning = event.isTouch ? Meaning::Open : Meaning::Value;
    if (!event.isTouch) Follow(event);
}

void Slider::OnPointerClick(const PointerEvent& event) {
    // Still open at the click means that no drag has decided, so this was a tap.
    if (meaning == Meaning::Open) Follow(event);
}

static Ref<SceneObject> ListAround(const Slider& slider) {
    // Starts at the parent, since the slider is a DragHandler itself.
    return UIEvents::Receiver<DragHandler>(slider.object->Parent());
}

void Slider::Decide(const PointerEvent& event) {
    constexpr float EnoughToTell = 12;   // canvas units
    Vec2 way = event.position - event.pressedAt;
    bool isAlong = (std::abs(way.y) > std::abs(way.x)) == vertical;
    // A tap sets the value too; a thumb that rolls across the slider doesn't mean the list yet.
    float enough = isAlong ? EnoughToTell : Pointers::ThumbRoll;
    // Positions are in screen pixels: at a scale of 2 a way along the slider must be 24 long.
    if (glm::length(way) < enough * Canvas::ScaleFactor()) return;
    // Without a list around it, a way across means the value too.
    meaning = isAlong || !ListAround(*this) ? Meaning::Value : Meaning::List;
    if (meaning == Meaning::Value) return;
    // The list has not heard of this drag yet and needs its begin before OnDrag passes on the same
    // event.
    UIEvents::Send<DragHandler>(ListAround(*this), "the drag's begin",
                                [&](auto& list) { list.OnDragBegin(event); });
}

void Slider::OnDrag(const PointerEvent& event) {
    // Decide may change the meaning, so the checks below already act on this event.
    if (meaning == Meaning::Open) Decide(event);
    if (meaning == Meaning::Value) Follow(event);
    if (meaning != Meaning::List) return;
    UIEvents::Send<DragHandler>(ListAround(*this), "the drag", [&](auto& list) { list.OnDrag(event); });
}

void Slider::OnDragEnd(const PointerEvent& event) {
    // The list gets an end only if it got a begin.
    if (meaning != Meaning::List) return;
    UIEvents::Send<DragHandler>(ListAround(*this), "the drag's end",
                                [&](auto& list) { list.OnDragEnd(event); });
}

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable()) return;
    Ref<SceneObject> handle = object->FindBelow("Handle");
    // The handle's anchors are shares of its parent, so the pointer is measured there. At 50 of
    // 200 units, a range of 0 to 10 gives 2.5; beyond the area, fitting stops the value at the end
    // of the range.
    Ref<Rect> area = handle ? handle->Parent()->Get<Rect>() : Get<Rect>();
    if (!area) return;
    Box box = area->LocalBox();
    const int axis = vertical ? 1 : 0;
    float part = (area->FromScreen(event.position)[axis] - box.low[axis]) / std::max(box.Size()[axis], 1.0f);
    SetValue(Lerp(min, max, part));
}

void Slider::OnMove(Direction direction) {
    bool forward = direction == (vertical ? Direction::Up : Direction::Right);
    bool back = direction == (vertical ? Direction::Down : Direction::Left);
    if (!forward && !back) {
        Control::OnMove(direction);
    } else if (IsInteractable()) {
        float by = step > 0 ? step : (max - min) / 20;
        // A range of 0 to 5 gives 0.25, which would round to no step at all.
        if (whole) by = std::max(std::round(by), 1.0f);
        SetValue(Value() + (forward ? by : -by));
    }
}
