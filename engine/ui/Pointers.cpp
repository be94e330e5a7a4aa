#include "engine/ui/Pointers.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScenePicker.h"
#include "engine/ui/UI.h"
#include "engine/ui/UITree.h"
#include "engine/ui/controls/TouchStick.h"
#include "engine/ui/drawing/Graphic.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <limits>
#include <map>
#include <optional>

namespace {

using UIEvents::Receiver;
using UIEvents::Send;

constexpr float MouseTremble = 12;   // reference units that a held mouse may move before it drags

// A control that is smaller takes touches beside it as well, where nothing else does.
constexpr float FingerWidth = 116;   // reference units; 7 mm on a phone

struct Track {
    PointerEvent event;
    std::vector<Ref<SceneObject>> entered;   // the object under the pointer and those above it
    Ref<SceneObject> pressed, dragged;
    bool isDragging = false;
};

std::map<int, Track> tracks;
bool isTaken = false;

Ref<SceneObject> FindUnder(const Vec2& position, bool& isOverCanvas) {
    std::vector<Canvas*> canvases = Canvas::All();
    for (size_t i = canvases.size(); i-- > 0;) {
        if (canvases[i]->world || !canvases[i]->takesPointer) continue;
        Ref<SceneObject> found = canvases[i]->Tree().Find(position);
        if (!found) continue;
        isOverCanvas = true;
        return found;
    }
    return ScenePicker::FindUnder(position);
}

// How far a finger there has missed the control, in pixels; nothing if it is too far away.
std::optional<float> Miss(const SceneObject& control, const Vec2& position) {
    Ref<Rect> rect = control.Get<Rect>();
    if (!rect) return {};
    Box box = rect->ScreenBox();
    Vec2 beside = glm::max(Vec2(FingerWidth * Canvas::ScaleFactor()) - box.Size(), Vec2(0)) / 2.0f;
    if (!Box{box.low - beside, box.high + beside}.Contains(position)) return {};
    return glm::distance(position, glm::clamp(position, box.low, box.high));
}

// The control that a finger has just missed. None that lies below `met`, the topmost object under the finger.
Ref<SceneObject> FindBeside(const Vec2& position, const Ref<SceneObject>& met) {
    Ref<SceneObject> nearest;
    float leastMiss = std::numeric_limits<float>::max();
    std::vector<Canvas*> canvases = Canvas::All();
    for (size_t i = canvases.size(); i-- > 0;) {
        if (canvases[i]->world || !canvases[i]->takesPointer) continue;
        const std::vector<UITree::Element>& elements = canvases[i]->Tree().Elements();
        for (size_t k = elements.size(); k-- > 0;) {
            const Graphic* graphic = elements[k].graphic.Get();
            if (!graphic || !elements[k].takesPointer) continue;
            if (met.Get() == graphic->object) return nearest;
            if (elements[k].alpha <= 0 || !elements[k].clip.Contains(position)) continue;
            Ref<SceneObject> receiver = Receiver<PointerHandler>(graphic->object);
            Ref<Control> control = receiver ? receiver->Get<Control>() : nullptr;
            if (!control || !control->IsInteractable()) continue;
            std::optional<float> miss = Miss(*receiver, position);
            if (!miss || *miss >= leastMiss) continue;
            leastMiss = *miss;
            nearest = receiver;
        }
    }
    return nearest;
}

// What a finger means: the same from its press until it has left.
Ref<SceneObject> MeantBy(const Track& track, const Input::Pointer& finger, Ref<SceneObject> met) {
    if (Receiver<PointerHandler>(met.Get())) return met;
    Ref<SceneObject> meant = track.pressed;
    if (finger.phase == Input::Pointer::Phase::Began) {
        meant = FindBeside(finger.position, met);
    } else if (!meant || !meant->Get<Control>() || !Miss(*meant, finger.position)) {
        return met;
    }
    return meant ? meant : met;
}

void Enter(Track& track, Ref<SceneObject> over) {
    if (track.event.over == over) return;
    track.event.over = over;
    std::vector<Ref<SceneObject>> now;
    for (SceneObject* at = over.Get(); at; at = at->Parent()) now.push_back(at);
    std::vector<Ref<SceneObject>> before = std::exchange(track.entered, now);
    auto has = [](const std::vector<Ref<SceneObject>>& list, const Ref<SceneObject>& object) {
        return std::find(list.begin(), list.end(), object) != list.end();
    };
    for (const Ref<SceneObject>& object : before) {
        if (has(now, object)) continue;
        Send<PointerHandler>(object, "the pointer's exit", [&](auto& h) { h.OnPointerExit(track.event); });
    }
    for (const Ref<SceneObject>& object : now) {
        if (has(before, object)) continue;
        Send<PointerHandler>(object, "the pointer's entry", [&](auto& h) { h.OnPointerEnter(track.event); });
    }
}

bool IsInForm(const Ref<SceneObject>& pressed) {
    Ref<Control> control = pressed ? pressed->Get<Control>() : nullptr;
    return control && !CastComponent<TouchControl>(control.Get());
}

// What a finger holds in a form was meant for what stood there before the next one came: "Buy", and then another
// thing in the list. It clicks nothing any more.
void LetGoOfEarlier(const Track& latest) {
    if (!IsInForm(latest.pressed)) return;
    for (auto& [id, track] : tracks) {
        if (&track == &latest || !IsInForm(track.pressed)) continue;
        Ref<SceneObject> pressed = std::exchange(track.pressed, nullptr);
        Send<PointerHandler>(pressed, "the release", [&](auto& h) { h.OnPointerUp(track.event); });
    }
}

void Press(Track& track) {
    track.event.isHeld = true;
    track.event.pressedAt = track.event.position;
    track.isDragging = false;
    SceneObject* over = track.event.over.Get();
    track.dragged = Receiver<DragHandler>(over);
    track.pressed = track.event.pressed = Receiver<PointerHandler>(over);
    LetGoOfEarlier(track);
    // A press elsewhere clears the selection; a control takes it for itself.
    if (!(Receiver<SelectionHandler>(over) == UI::Selected())) UI::Select(nullptr);
    Send<PointerHandler>(track.pressed, "the press", [&](auto& h) { h.OnPointerDown(track.event); });
}

// A thumb that lies on a stick before it can be used, or while it is hidden for a moment, has not to be lifted first.
void PressWhereHeld(Track& track) {
    bool isOverCanvas = false;
    Ref<SceneObject> below = Receiver<PointerHandler>(FindUnder(track.event.pressedAt, isOverCanvas).Get());
    Ref<TouchStick> stick = below ? below->Get<TouchStick>() : nullptr;
    if (!stick || !stick->TakesHeldFinger() || (track.pressed && !(track.pressed == below))) return;
    Input::TakePointer(track.event.id);
    track.pressed = track.dragged = track.event.pressed = below;
    track.isDragging = false;
    Send<PointerHandler>(below, "the press", [&](auto& h) { h.OnPointerDown(track.event); });
}

void Drag(Track& track) {
    if (!track.dragged || track.event.movement == Vec2(0)) return;
    if (!track.isDragging) {
        bool waits = true;
        Send<DragHandler>(track.dragged, "the drag's begin",
                          [&](auto& h) { waits = waits && h.WaitsForWay(); });
        float way = glm::distance(track.event.position, track.event.pressedAt);
        float still = track.event.isTouch ? Pointers::ThumbRoll : MouseTremble;
        if (waits && way < still * Canvas::ScaleFactor()) return;
        track.isDragging = true;
        // A list that is dragged by one of its buttons takes the press away from it.
        if (track.pressed != track.dragged) {
            Ref<SceneObject> pressed = std::exchange(track.pressed, nullptr);
            Send<PointerHandler>(pressed, "the release", [&](auto& h) { h.OnPointerUp(track.event); });
        }
        Send<DragHandler>(track.dragged, "the drag's begin", [&](auto& h) { h.OnDragBegin(track.event); });
    }
    Send<DragHandler>(track.dragged, "the drag", [&](auto& h) { h.OnDrag(track.event); });
}

void Lift(Track& track, bool mayClick) {
    if (!track.event.isHeld) return;
    track.event.isHeld = false;
    Ref<SceneObject> pressed = std::exchange(track.pressed, nullptr);
    Ref<SceneObject> dragged = std::exchange(track.dragged, nullptr);
    Send<PointerHandler>(pressed, "the release", [&](auto& h) { h.OnPointerUp(track.event); });
    if (mayClick && pressed && Receiver<PointerHandler>(track.event.over.Get()) == pressed) {
        Send<PointerHandler>(pressed, "the click", [&](auto& h) { h.OnPointerClick(track.event); });
    }
    if (std::exchange(track.isDragging, false)) {
        Send<DragHandler>(dragged, "the drag's end", [&](auto& h) { h.OnDragEnd(track.event); });
    }
    track.event.pressed = nullptr;
}

void Follow(Track& track, const Input::Pointer& pointer, const Vec2& wheel) {
    using Phase = Input::Pointer::Phase;
    PointerEvent& event = track.event;
    event.id = pointer.id;
    event.isTouch = pointer.isTouch;
    event.position = pointer.position;
    event.movement = pointer.movement;
    event.wheel = wheel;
    // What a developer window has taken is nowhere for the UI.
    bool isElsewhere = pointer.isTaken && !event.isHeld;
    bool isOverCanvas = false;
    Ref<SceneObject> over = isElsewhere ? nullptr : FindUnder(pointer.position, isOverCanvas);
    if (pointer.isTouch && !isElsewhere) over = MeantBy(track, pointer, over);
    isOverCanvas = isOverCanvas || (over && over->Get<Rect>());
    Enter(track, over);
    if (pointer.phase == Phase::Began && !isElsewhere) {
        // Pressing a button is no attack; things in the scene leave the press to the actions as well.
        if (isOverCanvas) Input::TakePointer(pointer.id);
        Press(track);
    }
    if (pointer.isTouch && pointer.phase == Phase::Moved && !isElsewhere) {
        if (!std::exchange(event.isHeld, true)) event.pressedAt = event.position;   // nobody heard its press
        PressWhereHeld(track);
    }
    if (event.isHeld) Drag(track);
    if (pointer.phase == Phase::Ended) Lift(track, true);
    if (pointer.rightButton) {
        Send<PointerHandler>(Receiver<PointerHandler>(event.over.Get()), "the right click",
                             [&](auto& h) { h.OnRightClick(event); });
    }
    if (wheel != Vec2(0)) {
        Send<WheelHandler>(Receiver<WheelHandler>(event.over.Get()), "the wheel",
                           [&](auto& h) { h.OnWheel(event); });
    }
}

}   // namespace

void Pointers::Dispatch(const std::vector<Input::Pointer>& pointers, const Vec2& wheel) {
    for (const Input::Pointer& pointer : pointers) {
        Track& track = tracks[pointer.id];
        Follow(track, pointer, pointer.isTouch ? Vec2(0) : wheel);
        // A finger that is lifted is nowhere any more.
        if (pointer.isTouch && pointer.phase == Input::Pointer::Phase::Ended) Enter(track, nullptr);
    }
    for (auto& [id, track] : tracks) {
        bool isThere = std::any_of(pointers.begin(), pointers.end(),
                                   [id = id](const Input::Pointer& pointer) { return pointer.id == id; });
        if (isThere) continue;
        Lift(track, false);
        Enter(track, nullptr);
    }
}

// May come from inside a handler, so the tracks stay.
void Pointers::Release() {
    for (auto& [id, track] : tracks) {
        Lift(track, false);
        Enter(track, nullptr);
    }
}

void Pointers::Reset() {
    tracks.clear();
    isTaken = false;
}

Ref<SceneObject> Pointers::At(const Vec2& pixels) {
    bool isOverCanvas = false;
    return FindUnder(pixels, isOverCanvas);
}

Ref<SceneObject> Pointers::Under(int id) {
    auto found = tracks.find(id);
    return found == tracks.end() || isTaken ? nullptr : found->second.event.over;
}

void Pointers::SetTaken(bool taken) { isTaken = taken; }
