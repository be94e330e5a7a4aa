/*
 * Grows, tests and transforms boxes kept as a middle and half a size.
 */
#include "engine/graphics/Bounds.h"

void Bounds::Include(const Bounds& other) {
    if (other.IsEmpty()) return;
    *this = IsEmpty() ? other : FromCorners(glm::min(Min(), other.Min()), glm::max(Max(), other.Max()));
}

bool Bounds::Contains(const Vec3& point) const {
    Vec3 away = glm::abs(point - center);
    return away.x <= extent.x && away.y <= extent.y && away.z <= extent.z;
}

Bounds Bounds::Transformed(const Mat4& matrix) const {
    if (IsEmpty()) return *this;
    glm::mat3 turn(matrix);
    // Absolute columns add up the farthest corner on each world axis: a cube of extent 1 turned 45
    // degrees about z reaches 1.41 on x.
    Vec3 reach = glm::abs(turn[0]) * extent.x + glm::abs(turn[1]) * extent.y + glm::abs(turn[2]) * extent.z;
    return {Vec3(matrix * Vec4(center, 1)), reach};
}
