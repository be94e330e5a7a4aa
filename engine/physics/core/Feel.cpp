/*
 * Extends the tests for convex solids to colliders that may be triangle meshes. A Record without a
 * mesh passes its shape straight on; otherwise VisitTriangles hands over the triangles near a box
 * one by one as Convex solids, and the caller stops at the first or keeps the best. Rays go to the
 * mesh, or to the one in `hullOf`, as a whole.
 */
#include "engine/physics/core/Feel.h"

#include "engine/physics/Collider.h"
#include "engine/physics/core/TriangleMesh.h"

#include <algorithm>

namespace Physics {
namespace {

// Every triangle of the collider near a box in the world, as a solid of its own; `visit` says whether to go
// on.
template <class Visit>
void VisitTriangles(const Record& record, const Bounds& box, Visit&& visit) {
    Convex triangle = record.shape;
    triangle.count = 3;
    Mat4 toLocal = glm::inverse(Mat4(Vec4(triangle.axes[0], 0), Vec4(triangle.axes[1], 0),
                                     Vec4(triangle.axes[2], 0), Vec4(triangle.center, 1)));
    Bounds near = box.Transformed(toLocal);
    near.extent += SurfaceDepth;
    record.mesh->Visit(near, [&](const Vec3* corners) {
        triangle.points = corners;
        return visit(triangle);
    });
}

Vec3 FrontOf(const Convex& triangle) {
    const Vec3* corner = triangle.points;
    // A mirroring scale, such as -1 along x, reverses the winding and with it this cross product;
    // the sign of the determinant undoes that.
    Vec3 normal = Cross(triangle.axes * (corner[2] - corner[0]), triangle.axes * (corner[1] - corner[0]));
    return Normalized(glm::determinant(triangle.axes) < 0 ? -normal : normal);
}

Bounds WayOf(const Convex& solid, const Vec3& path) {
    Bounds way = solid.WorldBounds(), end = way;
    end.center += path;
    way.Include(end);
    return way;
}

}   // namespace

bool Touches(const Convex& a, const Record& b, const Vec3& path) {
    if (!b.mesh) return Touches(a, b.shape, path);
    bool touches = false;
    // `a` is already at the end of its path, so the way is searched backward from there.
    VisitTriangles(b, WayOf(a, -path), [&](const Convex& triangle) {
        touches = Touches(a, triangle, path);
        return !touches;
    });
    return touches;
}

bool Touches(const Record& a, const Record& b, const Vec3& path) {
    if (!a.mesh) return Touches(a.shape, b, path);
    // With the roles swapped, the second collider moves the opposite way relative to the first.
    // Two meshes count as not touching.
    return !b.mesh && Touches(b.shape, a, -path);
}

Meeting Between(const Convex& a, const Record& b, float reach) {
    if (!b.mesh) return Between(a, b.shape);
    Bounds near = a.WorldBounds();
    near.extent += reach;
    Meeting nearest;
    nearest.distance = INFINITY;
    VisitTriangles(b, near, [&](const Convex& triangle) {
        Meeting meeting = Between(a, triangle);
        // The shortest way out of a thin triangle may lead through its back; the front is used
        // instead, so that the solid is not pushed through the surface.
        if (meeting.distance < 0 && Dot(meeting.normal, FrontOf(triangle)) < 0)
            meeting.normal = FrontOf(triangle);
        if (meeting.distance < nearest.distance) nearest = meeting;
        return true;
    });
    return nearest;
}

Meeting Between(const Record& a, const Record& b, float reach) {
    if (!a.mesh) return Between(a.shape, b, reach);
    Meeting meeting = Between(b.shape, a, reach);
    // The swapped result lies on the surface of a, with the normal toward b. With a floor at 0 and
    // a ball 0.2 above it, the point moves up to 0.2 and the normal then turns down.
    meeting.point += meeting.normal * meeting.distance;
    meeting.normal = -meeting.normal;
    return meeting;
}

bool Sweep(const Convex& a, const Vec3& path, const Record& b, Meeting& nearest) {
    if (!b.mesh) return Sweep(a, path, b.shape, nearest);
    bool isHit = false;
    VisitTriangles(b, WayOf(a, path), [&](const Convex& triangle) {
        Vec3 front = FrontOf(triangle);
        float against = -Dot(front, path);
        Meeting meeting;
        if (!Sweep(a, path, triangle, meeting)) return true;
        // An overlap at the start counts from either side and gets the front as its normal; later
        // hits count only against the front.
        if (meeting.distance == 0) {
            meeting.normal = front;
        } else if (against <= 0) {
            return true;   // met from behind
        }
        // Of several at the start, the one that is most in the way tells the normal.
        bool isBetter = !isHit || meeting.distance < nearest.distance ||
                        (meeting.distance == nearest.distance && against > -Dot(nearest.normal, path));
        if (isBetter) nearest = meeting;
        isHit = true;
        return true;
    });
    return isHit;
}

bool CastRay(const Vec3& origin, const Vec3& direction, float length, const Record& b, Meeting& meeting) {
    const TriangleMesh* mesh = b.mesh ? b.mesh : b.hullOf;
    if (!mesh) return CastRay(origin, direction, length, b.shape, meeting);
    // From a hair before the origin, so that it may lie on the surface.
    glm::mat3 toLocal = glm::inverse(b.shape.axes);
    Vec3 path = direction * (length + SurfaceDepth);
    float share = 0;
    Vec3 normal;
    if (!mesh->CastRay(toLocal * (origin - direction * SurfaceDepth - b.shape.center), toLocal * path, share,
                       normal)) {
        return false;
    }
    // Takes the hair added at the start off again: a share of 0.5 at length 10 gives 5.00005 -
    // 0.0001 = 4.99995. The share is the same in both spaces, even if the axes scale.
    meeting.distance = std::max(0.0f, share * (length + SurfaceDepth) - SurfaceDepth);
    meeting.normal = Normalized(normal * toLocal);   // normals turn with the inverse, transposed
    meeting.point = origin + direction * meeting.distance;
    return true;
}

}   // namespace Physics
