/*
 * Sums the untaken touches' movement; dividing both axes by the height keeps directions true.
 */
#include "player/input/Drag.h"

#include "engine/input/Input.h"

Vec2 DragOfFingers() {
    Vec2 pixels(0);
    for (const Input::Pointer& pointer : Input::Pointers()) {
        if (pointer.isTouch && !pointer.isTaken) pixels += pointer.movement;
    }
    return pixels / Input::ScreenSize().y;
}
