#pragma once

#include "engine/Math.h"

#include <string>
#include <vector>

// Numbered actions, fed alike by pads, keyboard, mouse and on-screen controls. An axis has a positive
// and a negative pole; a button is the positive one. "Went down" holds for one whole frame.
namespace Input {

enum class Pole { Positive, Negative };

bool IsHeld(int action, Pole pole = Pole::Positive);
bool WentDown(int action, Pole pole = Pole::Positive);
bool WentUp(int action, Pole pole = Pole::Positive);
bool Repeats(int action, Pole pole = Pole::Positive);   // went down, and then again and again
float Axis(int action);                                 // -1 to 1
Vec2 Axes(int horizontal, int vertical);

// What on-screen controls feed; it holds until it is changed.
void SetVirtualButton(int action, bool held);
void SetVirtualAxis(int action, float value);

// The mouse and the fingers on the screen, in pixels from its lower left corner.
struct Pointer {
    enum class Phase { Hover, Began, Moved, Ended };   // Hover: the mouse without its button
    int id = 0;            // the mouse is 0 as the first finger is; the lowest free number
    bool isTouch = false;
    Phase phase = Phase::Hover;
    Vec2 position{0};
    Vec2 movement{0};
    bool rightButton = false;   // the right mouse button went down
};
const std::vector<Pointer>& Pointers();
Vec2 Wheel();

}   // namespace Input
