#pragma once

#include "engine/ui/Rect.h"

// The upper right corner of the screen, which the menu's button has to itself.
namespace MenuCorner {

// For the middle of a marker at the screen's edge: the place itself, or the nearest one beside the corner.
inline Vec2 Beside(const Vec2& place, const Rect& screen) {
    constexpr Vec2 Size{245, 260};
    Vec2 inside = (place - screen.LocalBox().high) / Size + 1.0f;
    if (inside.x <= 0 || inside.y <= 0) return place;
    return place - Size * (inside.x < inside.y ? Vec2(inside.x, 0) : Vec2(0, inside.y));
}

}   // namespace MenuCorner
