#pragma once

#include "engine/physics/Collider.h"

// A tube with round ends, upright unless `axis` says otherwise:
// "CapsuleCollider": { "radius": 0.4, "height": 1.8, "center": [0, 0.9, 0] }
class CapsuleCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float value);
    // With both ends; never less than a ball.
    float Height() const { return height; }
    void SetHeight(float value);
    const Vec3& Center() const { return center; }
    void SetCenter(const Vec3& value);
    // Right, Up or Forward.
    const Vec3& Axis() const { return axis; }
    void SetAxis(const Vec3& value);

    void AppendTriangles(std::vector<Vec3>& corners) const override;

private:
    Physics::Convex LocalShape() const override;

    float radius = 0.5f;
    float height = 2;
    Vec3 center{0};
    Vec3 axis = Up;
};
