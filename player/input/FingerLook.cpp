/*
 * Turns this frame's finger movement into a speed; the floor of 0.001 s prevents a division by
 * zero.
 */
#include "player/input/FingerLook.h"

#include "engine/Time.h"
#include "engine/input/Input.h"

#include <algorithm>

Vec2 FingerLook() {
    Vec2 pixels(0);
    for (const Input::Pointer& pointer : Input::Pointers()) {
        if (pointer.isTouch && !pointer.isTaken) pixels += pointer.movement;
    }
    return pixels / (Input::ScreenSize().y * std::max(Time::UnscaledDelta(), 0.001f));
}
