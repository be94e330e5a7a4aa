#pragma once

#include "engine/physics/Collider.h"

// "BoxCollider": { "size": [2, 1, 2], "center": [0, 0.5, 0], "isTrigger": true }
class BoxCollider : public Collider {
public:
    const Vec3& Size() const { return size; }
    void SetSize(const Vec3& value);
    const Vec3& Center() const { return center; }
    void SetCenter(const Vec3& value);

    void AppendTriangles(std::vector<Vec3>& corners) const override;

private:
    Physics::Convex LocalShape() const override;

    Vec3 size{1};
    Vec3 center{0};
};
