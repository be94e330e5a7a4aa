/*
 * Keeps triangles in a Bullet tree and answers box searches and ray casts against their fronts.
 * The tree only picks candidates and calls back with a triangle's number; the callbacks then work
 * on the corners kept here, three to a number. Bullet holds pointers into the corner and index
 * lists instead of copies, so neither may change once the constructor is done. The hull is worked
 * out at the first request and then kept.
 */
#include "engine/physics/core/TriangleMesh.h"

#include "engine/physics/core/BulletShape.h"

#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btTriangleIndexVertexArray.h>
#include <BulletCollision/CollisionShapes/btTriangleInfoMap.h>
#include <LinearMath/btConvexHullComputer.h>

namespace Physics {
namespace {

// Bullet offers no way to stop a search; once the visitor has enough, the rest is passed over.
struct Visitor : btTriangleCallback {
    const TriangleMesh& mesh;
    const std::function<bool(const Vec3*)>& visit;
    bool goesOn = true;

    Visitor(const TriangleMesh& mesh, const std::function<bool(const Vec3*)>& visit)
        : mesh(mesh), visit(visit) {}
    // Goes by the number, since the corners that Bullet passes come in swapped order.
    void processTriangle(btVector3*, int, int index) override {
        if (goesOn) goesOn = visit(&mesh.Corners()[static_cast<size_t>(index) * 3]);
    }
};

struct RayCaster : btTriangleCallback {
    const TriangleMesh& mesh;
    Vec3 origin, path;
    float nearest = 1;
    Vec3 normal{0};

    RayCaster(const TriangleMesh& mesh, const Vec3& origin, const Vec3& path)
        : mesh(mesh), origin(origin), path(path) {}
    void processTriangle(btVector3*, int, int index) override {
        const Vec3* corner = &mesh.Corners()[static_cast<size_t>(index) * 3];
        Vec3 toC = corner[2] - corner[0], toB = corner[1] - corner[0];
        Vec3 front = Cross(toC, toB);
        // How far the path sinks towards the plane, times the length of `front`. Not above zero
        // when the ray comes from behind or runs alongside, or when the triangle has no area.
        float closing = -Dot(front, path);
        if (closing <= 0) return;
        Vec3 from = origin - corner[0];
        // 2 above the plane with a path that sinks by 8 gives 0.25. As `nearest` starts at 1,
        // nothing past the end of the path counts.
        float share = Dot(front, from) / closing;
        if (share < 0 || share > nearest) return;
        Vec3 turned = Cross(from, path);
        // The weights of the second and third corner, still multiplied by `closing`; hence they
        // are held against it and not against 1.
        float b = -Dot(toC, turned), c = Dot(toB, turned);
        // Rays along a common edge must not slip through between two triangles.
        float slack = -1e-6f * closing;
        if (b < slack || c < slack || b + c > closing - slack) return;
        // Of two equally near the first stays. Without the look at `normal`, a first hit at the
        // very end of the path would be lost.
        if (share == nearest && normal != Zero) return;
        nearest = share;
        normal = front;
    }
};

}   // namespace

TriangleMesh::TriangleMesh(std::vector<Vec3> given) : corners(std::move(given)) {
    // Left-over corners are dropped: 7 become 6. If none remain, one triangle without area keeps
    // `corners[0]` valid.
    corners.resize(corners.size() / 3 * 3);
    if (corners.empty()) corners.assign(3, Zero);
    Vec3 low = corners[0], high = corners[0];
    for (const Vec3& corner : corners) {
        low = glm::min(low, corner);
        high = glm::max(high, corner);
    }
    for (int i = 0; i < 8; ++i) {
        // The bits of i pick the sides: 5 gives high x, low y, high z.
        boundsCorners.push_back({i & 1 ? high.x : low.x, i & 2 ? high.y : low.y, i & 4 ? high.z : low.z});
    }

    // Bullet takes the other side for the front.
    for (int i = 0; i < static_cast<int>(corners.size()); i += 3)
        indices.insert(indices.end(), {i, i + 2, i + 1});
    arrays = std::make_unique<btTriangleIndexVertexArray>(
        static_cast<int>(corners.size() / 3), indices.data(), static_cast<int>(3 * sizeof(int)),
        static_cast<int>(corners.size()), &corners[0].x, static_cast<int>(sizeof(Vec3)));
    shape = std::make_unique<btBvhTriangleMeshShape>(arrays.get(), true);
    shape->setMargin(0.005f);
    edges = std::make_unique<btTriangleInfoMap>();
    btGenerateInternalEdgeInfo(shape.get(), edges.get());
}

const std::vector<Vec3>& TriangleMesh::Hull() const {
    if (!hull.empty()) return hull;
    btConvexHullComputer computer;
    computer.compute(&corners[0].x, static_cast<int>(sizeof(Vec3)), static_cast<int>(corners.size()), 0, 0);
    for (int i = 0; i < computer.vertices.size(); ++i) hull.push_back(FromBullet(computer.vertices[i]));
    if (hull.empty()) hull = corners;   // all in one line
    return hull;
}

// Stands here because unique_ptr needs the full Bullet types to delete them, and the header only
// declares them.
TriangleMesh::~TriangleMesh() = default;

void TriangleMesh::Visit(const Bounds& box, const std::function<bool(const Vec3*)>& visit) const {
    Visitor visitor(*this, visit);
    shape->processAllTriangles(&visitor, ToBullet(box.Min()), ToBullet(box.Max()));
}

// Without a hit `share` is 1 and `normal` zero. The normal is not of unit length: it is as long as
// twice the triangle's area.
bool TriangleMesh::CastRay(const Vec3& origin, const Vec3& path, float& share, Vec3& normal) const {
    RayCaster caster(*this, origin, path);
    shape->performRaycast(&caster, ToBullet(origin), ToBullet(origin + path));
    share = caster.nearest;
    normal = caster.normal;
    return normal != Zero;
}

}   // namespace Physics
