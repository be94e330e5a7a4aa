#pragma once

#include "engine/Math.h"

// From b (t = 0) to c (t = 1) on a Catmull-Rom curve, which passes through all its points without corners;
// a and d are those before and after.
inline Vec3 SmoothCurve(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, float t) {
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                   (3.0f * b - a - 3.0f * c + d) * t * t * t);
}
