#include "engine/physics/CapsuleCollider.h"

#include "engine/physics/core/Space.h"

REGISTER_COMPONENT(CapsuleCollider) {
    Property("radius", &CapsuleCollider::Radius, &CapsuleCollider::SetRadius);
    Property("height", &CapsuleCollider::Height, &CapsuleCollider::SetHeight);
    Property("center", &CapsuleCollider::Center, &CapsuleCollider::SetCenter);
    Property("axis", &CapsuleCollider::Axis, &CapsuleCollider::SetAxis);
}

void CapsuleCollider::SetRadius(float value) {
    radius = value;
    Reshape();
}

void CapsuleCollider::SetHeight(float value) {
    height = value;
    Reshape();
}

void CapsuleCollider::SetCenter(const Vec3& value) {
    center = value;
    Reshape();
}

void CapsuleCollider::SetAxis(const Vec3& value) {
    axis = value;
    Reshape();
}

Physics::Convex CapsuleCollider::LocalShape() const {
    Physics::Convex shape;
    shape.center = center;
    shape.radius = std::abs(radius);
    shape.half.y = std::abs(height) * 0.5f;
    // Convex solids have their edge along the second axis.
    if (std::abs(axis.x) > 0.5f) shape.axes = glm::mat3(Forward, Right, Up);
    if (std::abs(axis.z) > 0.5f) shape.axes = glm::mat3(Up, Forward, Right);
    return shape;
}

void CapsuleCollider::AppendTriangles(std::vector<Vec3>& corners) const {
    Physics::AppendRoundSurface(Physics::Space::ShapeOf(*this), corners);
}
