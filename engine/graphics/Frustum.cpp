#include "engine/graphics/Frustum.h"

Frustum::Frustum(const Mat4& clip) {
    // A point is inside where -w <= x, y, z <= w; each of these is a plane in the world.
    Mat4 rows = glm::transpose(clip);
    for (int i = 0; i < 6; ++i) {
        Vec4 plane = rows[3] + rows[i / 2] * (i % 2 ? -1.0f : 1.0f);
        planes[i] = plane / std::max(Length(Vec3(plane)), 1e-20f);
    }
}

bool Frustum::Meets(const Bounds& bounds) const {
    if (bounds.IsEmpty()) return false;
    for (const Vec4& plane : planes) {
        float reach = Dot(glm::abs(Vec3(plane)), bounds.extent);
        if (Dot(Vec3(plane), bounds.center) + plane.w < -reach) return false;
    }
    return true;
}
