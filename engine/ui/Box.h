#pragma once

#include "engine/Convert.h"
#include "engine/Math.h"

// An upright rectangle between its lower left and upper right corner.
struct Box {
    Vec2 low{0};
    Vec2 high{0};

    Vec2 Size() const { return high - low; }
    Vec2 Center() const { return (low + high) * 0.5f; }
    bool IsEmpty() const { return high.x <= low.x || high.y <= low.y; }
    bool Contains(const Vec2& p) const {
        return p.x >= low.x && p.y >= low.y && p.x < high.x && p.y < high.y;
    }
    Box Grown(float by) const { return {low - by, high + by}; }
    Box Common(const Box& other) const { return {glm::max(low, other.low), glm::min(high, other.high)}; }
    // The place in it for parts of its size, (0, 0) at the lower left.
    Vec2 At(const Vec2& parts) const { return low + (high - low) * parts; }
    void Include(const Vec2& p) {
        low = glm::min(low, p);
        high = glm::max(high, p);
    }
};

// Widths at the four sides. In data files one number for all, [sides, top and bottom] or all four:
// [left, top, right, bottom].
struct Edges {
    float left = 0, top = 0, right = 0, bottom = 0;

    bool operator==(const Edges&) const = default;
    Vec2 Sum() const { return {left + right, top + bottom}; }
};
DECLARE_CONVERTER(Edges);
