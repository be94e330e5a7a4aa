#pragma once

#include "engine/physics/core/Space.h"

namespace Physics {

// The questions of Convex.h about whole colliders. Meshes are felt triangle by triangle, from the front.

bool Touches(const Convex& a, const Record& b, const Vec3& path = Zero);
bool Touches(const Record& a, const Record& b, const Vec3& path = Zero);
// Triangles farther apart than `reach` may be passed over; the distance is infinite then.
Meeting Between(const Convex& a, const Record& b, float reach = 1e5f);
Meeting Between(const Record& a, const Record& b, float reach = 1e5f);
bool Sweep(const Convex& a, const Vec3& path, const Record& b, Meeting& meeting);
bool CastRay(const Vec3& origin, const Vec3& direction, float length, const Record& b, Meeting& meeting);

}   // namespace Physics
