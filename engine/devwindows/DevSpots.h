#pragma once

#include "engine/Math.h"

// The places where something of the developer windows reacts to the pointer.
namespace DevWindows::DevSpots {

// Corners in pixels from the upper left one of the screen.
void Add(const Vec2& low, const Vec2& high);

}   // namespace DevWindows::DevSpots
