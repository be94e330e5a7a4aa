#include "units/hitboxes/GroundShape.h"

#include "engine/physics/SphereCollider.h"

#include <algorithm>

// Above 0 when c lies to the left of the way from a to b, as seen from above.
static float Side(const Vec3& a, const Vec3& b, const Vec3& c) {
    return (b.x - a.x) * (c.z - a.z) - (b.z - a.z) * (c.x - a.x);
}

// Goes along the points by x, once for each side, and leaves out what would be a dent.
GroundShape::GroundShape(std::vector<Vec3> points) {
    constexpr float Grid = 0.001f, Straight = 1e-5f;
    // Corners that lie above each other differ by a hair. They would come in a wrong order, and a side that is as
    // short as that looks straight from everywhere: its far corner would be lost.
    for (Vec3& point : points) point = glm::round(point / Grid) * Grid;
    std::ranges::sort(points,
                      [](const Vec3& a, const Vec3& b) { return a.x != b.x ? a.x < b.x : a.z < b.z; });
    for (int half = 0; half < 2; ++half) {
        size_t start = corners.size();
        for (const Vec3& point : points) {
            while (corners.size() >= start + 2 &&
                   Side(corners[corners.size() - 2], corners.back(), point) <= Straight) {
                corners.pop_back();
            }
            corners.push_back(Flat(point));
        }
        if (!corners.empty()) corners.pop_back();   // the other half begins there
        std::ranges::reverse(points);
    }
}

std::vector<Vec3> GroundShape::PointsOf(const SceneObject& object) {
    constexpr float Step = 7.5f;   // degrees
    std::vector<Vec3> points;
    for (const Ref<Collider>& collider : object.GetAllBelow<Collider>(Which::All)) {
        auto* sphere = dynamic_cast<SphereCollider*>(collider.Get());
        if (!sphere) {
            collider->AppendTriangles(points);
            continue;
        }
        // Its triangles are too few for a round outline.
        for (float angle = 0; angle < 360; angle += Step) {
            Vec3 out = AngleAxis(angle, Up) * Forward * sphere->Radius();
            points.push_back(sphere->object->ToWorld(sphere->Center() + out));
        }
    }
    return points;
}

Vec3 GroundShape::Middle() const {
    Vec3 sum{0};
    for (const Vec3& corner : corners) sum += corner;
    return corners.empty() ? sum : sum / static_cast<float>(corners.size());
}

float GroundShape::Depth(const Vec3& point) const {
    float depth = corners.size() < 3 ? -1000.0f : 1000.0f;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vec3 &from = corners[i], &to = corners[(i + 1) % corners.size()];
        depth = std::min(depth, Side(from, to, point) / Distance(from, to));
    }
    return depth;
}
