#pragma once

#include "engine/Math.h"
#include "engine/graphics/Bounds.h"

#include <vector>

namespace Physics {

inline bool IsFinite(const Vec3& v) { return std::isfinite(v.x + v.y + v.z); }

// A solid in the world without dents: a box, an edge, a point or the hull of some points, all around
// widened by a radius. Spheres, capsules, boxes and single triangles are all of this kind.
struct Convex {
    Vec3 center{0};
    glm::mat3 axes{1};
    Vec3 half{0};                   // the box along the axes; flat for an edge, nothing for a point
    const Vec3* points = nullptr;   // or the hull of these, in the space of the axes
    int count = 0;
    float radius = 0;

    // The farthest point in a direction, seen from the center and without the radius.
    Vec3 Support(const Vec3& direction) const;
    Bounds WorldBounds() const;
    // Of the largest ball inside, about.
    float InnerRadius() const;
};

// Where two solids touch, or how they stand to each other.
struct Meeting {
    float distance = 0;   // covered until then; between the two when nothing moves, negative inside
    Vec3 point{0};        // on the surface of the other
    Vec3 normal{0};       // of the other's surface there
};

// Whether `a`, which came here along `path`, touched `b` anywhere on the way.
bool Touches(const Convex& a, const Convex& b, const Vec3& path = Zero);
// The shortest way between them, or the shortest way out.
Meeting Between(const Convex& a, const Convex& b);
// Moves `a` along `path` until it touches `b`. What overlaps at the start has distance 0.
bool Sweep(const Convex& a, const Vec3& path, const Convex& b, Meeting& meeting);
// A ray along a unit direction against a box, sphere or capsule. One that starts inside meets nothing; one
// that starts on the surface meets it at distance 0 if it leads inward.
bool CastRay(const Vec3& origin, const Vec3& direction, float length, const Convex& solid, Meeting& meeting);
// The surface of a sphere or capsule as triangles, seen against the clock from outside.
void AppendRoundSurface(const Convex& solid, std::vector<Vec3>& corners);
// How near a surface counts as on it.
constexpr float SurfaceDepth = 1e-4f;

}   // namespace Physics
