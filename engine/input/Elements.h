// What is pressed on all controllers together.
#pragma once

#include "engine/input/Keys.h"

#include <vector>

namespace Input::Elements {

// Takes effect at the next sample: 0 and 1 for buttons, -1 to 1 for axes. An element is pressed or
// released at most once in a frame; what came faster waits for the next ones, so that no press is lost.
void Change(const Element& element, float value);
void ReleaseAll(Controller controller);
// Of an axis that tells how far something has moved in this frame.
void SetMovement(const Element& element, float value);

void Sample();
void Clear();

// What actions get of it.
float Value(const Element& element);
// Feeds no action until it is released.
void HoldBack(const Element& element);
// Those that were pressed in this frame.
const std::vector<Element>& Pressed();
bool AnyHeld();
bool AnyWentUp();

}   // namespace Input::Elements
