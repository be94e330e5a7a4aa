#pragma once

#include "engine/Math.h"
#include "engine/graphics/Bounds.h"
#include "engine/physics/core/Convex.h"

#include <functional>
#include <memory>
#include <vector>

class btBvhTriangleMeshShape;
class btTriangleIndexVertexArray;
struct btTriangleInfoMap;

namespace Physics {

// Triangles that are looked up by place. The corners go against the clock as seen from the front; backs are
// felt by nobody.
class TriangleMesh {
public:
    explicit TriangleMesh(std::vector<Vec3> corners);
    ~TriangleMesh();

    const std::vector<Vec3>& Corners() const { return corners; }
    // The corners of the smallest solid without dents around all.
    const std::vector<Vec3>& Hull() const;
    const std::vector<Vec3>& BoundsCorners() const { return boundsCorners; }
    btBvhTriangleMeshShape& BulletShape() const { return *shape; }

    // Every triangle near the box; `visit` gets its three corners and says whether to go on.
    void Visit(const Bounds& box, const std::function<bool(const Vec3* corners)>& visit) const;
    // The nearest front that the ray meets; `meeting` without a point.
    bool CastRay(const Vec3& origin, const Vec3& path, float& share, Vec3& normal) const;

private:
    std::vector<Vec3> corners;
    std::vector<int> indices;
    mutable std::vector<Vec3> hull;   // made when first asked for
    std::vector<Vec3> boundsCorners;
    std::unique_ptr<btTriangleIndexVertexArray> arrays;
    std::unique_ptr<btTriangleInfoMap> edges;
    std::unique_ptr<btBvhTriangleMeshShape> shape;
};

}   // namespace Physics
