/*
 * Finds points on a smooth curve at even speed: PointAt measures the curve in short straight
 * pieces, then walks them until the wanted length is used up.
 */
#include "engine/cameras/bodies/DollyTrack.h"

#include "engine/runtime/SmoothCurve.h"

#include <algorithm>

REGISTER_COMPONENT(DollyTrack) {
    Field("points", &DollyTrack::points);
    Field("isClosed", &DollyTrack::isClosed);
}

Vec3 DollyTrack::OnCurve(float place) const {
    int count = static_cast<int>(points.size());
    int from = std::min(static_cast<int>(place), count - 1);
    float t = place - static_cast<float>(from);
    auto point = [&](int i) {
        // A closed track wraps, so -1 is the last point; an open one repeats its end points as
        // neighbours.
        i = isClosed ? (i + count) % count : std::clamp(i, 0, count - 1);
        return points[static_cast<size_t>(i)];
    };
    return SmoothCurve(point(from - 1), point(from), point(from + 1), point(from + 2), t);
}

Vec3 DollyTrack::PointAt(float position) const {
    if (points.empty()) return Position();
    constexpr int pieces = 16;   // of each stretch between two points
    // An open track of one point has no pieces, so both loops are skipped and at(0) is that point.
    int count = static_cast<int>(isClosed ? points.size() : points.size() - 1) * pieces;
    auto at = [&](int piece) { return OnCurve(static_cast<float>(piece) / pieces); };

    float whole = 0;
    for (int i = 0; i < count; ++i) whole += Distance(at(i), at(i + 1));
    float left = Clamp01(position) * whole;
    for (int i = 0; i < count; ++i) {
        Vec3 from = at(i), to = at(i + 1);
        float length = Distance(from, to);
        if (left <= length && length > 0) return object->ToWorld(Lerp(from, to, left / length));
        left -= length;
    }
    // Reached when the track has no length or rounding leaves a rest.
    return object->ToWorld(at(count));
}
