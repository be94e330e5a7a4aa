#include "engine/physics/SphereCollider.h"

#include "engine/physics/core/Space.h"

REGISTER_COMPONENT(SphereCollider) {
    Property("radius", &SphereCollider::Radius, &SphereCollider::SetRadius);
    Property("center", &SphereCollider::Center, &SphereCollider::SetCenter);
}

void SphereCollider::SetRadius(float value) {
    radius = value;
    Reshape();
}

void SphereCollider::SetCenter(const Vec3& value) {
    center = value;
    Reshape();
}

Physics::Convex SphereCollider::LocalShape() const {
    Physics::Convex shape;
    shape.center = center;
    shape.radius = std::abs(radius);
    return shape;
}

void SphereCollider::AppendTriangles(std::vector<Vec3>& corners) const {
    Physics::AppendRoundSurface(Physics::Space::ShapeOf(*this), corners);
}
