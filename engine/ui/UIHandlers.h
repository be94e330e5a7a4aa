// What components take part in to hear of the pointer and the selection. The pointer's events go to the
// topmost object under it, and from there upward to the first object with such a handler; all handlers of
// that object get them.
#pragma once

#include "engine/Component.h"

// The mouse or a finger.
struct PointerEvent {
    int id = 0;
    bool isTouch = false;
    bool isHeld = false;   // the finger or the left button is down
    Vec2 position{0};      // pixels from the lower left corner
    Vec2 movement{0};      // since the last frame
    Vec2 pressedAt{0};
    Vec2 wheel{0};
    Ref<SceneObject> over;      // topmost under the pointer
    Ref<SceneObject> pressed;   // what took the press that lasts
};

class PointerHandler {
public:
    virtual ~PointerHandler() = default;
    // Also for objects above the one under the pointer.
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
    virtual void OnPointerDown(const PointerEvent&) {}
    // To the object that got the press, wherever the pointer is now.
    virtual void OnPointerUp(const PointerEvent&) {}
    // Pressed and released on the same object, without a drag of something else between.
    virtual void OnPointerClick(const PointerEvent&) {}
    virtual void OnRightClick(const PointerEvent&) {}
};

class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void OnDragBegin(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnDragEnd(const PointerEvent&) {}
    // Whether the pointer has to go some way first, so that a press can still become a click.
    virtual bool WaitsForWay() const { return true; }
};

class WheelHandler {
public:
    virtual ~WheelHandler() = default;
    virtual void OnWheel(const PointerEvent&) {}
};

enum class Direction { Left, Right, Up, Down };

// These go to the selected object alone.
class SelectionHandler {
public:
    virtual ~SelectionHandler() = default;
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
    virtual void OnUpdateSelected() {}   // every frame
    virtual void OnSubmit() {}
    virtual void OnCancel() {}
    virtual void OnMove(Direction) {}
};
