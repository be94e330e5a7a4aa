#pragma once

#include "engine/ui/Rect.h"

// The upper corners of the screen: on the left stand the player's bars and the audience's requests, on the right
// the menu's button.
namespace HudCorners {

// For the middle of a marker at the screen's edge: the place itself, or the nearest one beside these corners.
inline Vec2 Beside(const Vec2& place, const Rect& screen) {
    constexpr Vec2 Status{670, 580}, Menu{245, 260};
    const auto box = screen.LocalBox();
    const bool isLeft = place.x < (box.low.x + box.high.x) / 2;
    const Vec2 size = isLeft ? Status : Menu;
    const float fromSide = isLeft ? place.x - box.low.x : box.high.x - place.x;
    const Vec2 inside = 1.0f - Vec2(fromSide, box.high.y - place.y) / size;
    if (inside.x <= 0 || inside.y <= 0) return place;
    if (inside.x >= inside.y) return place - Vec2(0, inside.y * size.y);
    return place + Vec2(inside.x * (isLeft ? size.x : -size.x), 0);
}

}   // namespace HudCorners
