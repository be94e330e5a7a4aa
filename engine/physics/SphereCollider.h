#pragma once

#include "engine/physics/Collider.h"

// "SphereCollider": { "radius": 4.5, "center": [0, 1, 0] }. Of a stretched object the greatest scale counts.
class SphereCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float value);
    const Vec3& Center() const { return center; }
    void SetCenter(const Vec3& value);

    void AppendTriangles(std::vector<Vec3>& corners) const override;

private:
    Physics::Convex LocalShape() const override;

    float radius = 0.5f;
    Vec3 center{0};
};
