#pragma once

// From `min` to `max`, both included.
struct Range {
    float min = 0, max = 0;

    Range() = default;
    Range(float min, float max) : min(min), max(max) {}
    bool Contains(float value) const { return min <= value && value <= max; }
};
