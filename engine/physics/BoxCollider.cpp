#include "engine/physics/BoxCollider.h"

#include "engine/physics/core/Convex.h"

REGISTER_COMPONENT(BoxCollider) {
    Property("size", &BoxCollider::Size, &BoxCollider::SetSize);
    Property("center", &BoxCollider::Center, &BoxCollider::SetCenter);
}

void BoxCollider::SetSize(const Vec3& value) {
    size = value;
    Reshape();
}

void BoxCollider::SetCenter(const Vec3& value) {
    center = value;
    Reshape();
}

Physics::Convex BoxCollider::LocalShape() const {
    Physics::Convex shape;
    shape.center = center;
    shape.half = glm::abs(size) * 0.5f;
    return shape;
}

void BoxCollider::AppendTriangles(std::vector<Vec3>& corners) const {
    // Two triangles for each of the six faces; each bit of a number chooses a side along one axis.
    static constexpr int faces[6][4] = {{0, 1, 3, 2}, {5, 4, 6, 7}, {4, 0, 2, 6},
                                        {1, 5, 7, 3}, {2, 3, 7, 6}, {4, 5, 1, 0}};
    auto corner = [&](int bits) {
        return center +
               size * Vec3(bits & 1 ? 0.5f : -0.5f, bits & 2 ? 0.5f : -0.5f, bits & 4 ? 0.5f : -0.5f);
    };
    std::vector<Vec3> local;
    for (const int* face : faces) {
        for (int i : {0, 1, 2, 0, 2, 3}) local.push_back(corner(face[i]));
    }
    AppendPlaced(local, corners);
}
