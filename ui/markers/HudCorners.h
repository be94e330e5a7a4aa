#pragma once

#include "engine/Math.h"

class Rect;

// The upper corners of the screen: on the left stand the player's bars, the audience's requests and below them what
// the player is told about his own doing, on the right the menu's button.
namespace HudCorners {

// For the middle of a marker at the screen's edge: the place itself, or the nearest one beside these corners.
Vec2 Beside(const Vec2& place, const Rect& screen);

}   // namespace HudCorners
