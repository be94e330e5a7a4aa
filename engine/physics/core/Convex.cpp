/*
 * Measures how two convex solids stand to each other and where a ray enters one. Apart from quick
 * tests for balls, Touches and Between both run Search on the cores, the solids without their
 * radii, and account for the radii afterwards. Search leaves its last corners and shares in the
 * caller's Simplex, from which Between builds normal and point; cores that overlap go to
 * DeepMeeting instead. Sweep asks Touches first and then repeats Between along the path. Rays are
 * solved directly in the solid's own axes.
 */
#include "engine/physics/core/Convex.h"

#include "engine/physics/core/BulletShape.h"
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wuninitialized"   // a flag that it copies and never reads
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa3.h>
#pragma GCC diagnostic pop

#include <algorithm>
#include <cmath>

namespace Physics {
namespace {

// Large floors meet small things: the simplex needs more than single precision.
using Exact = glm::dvec3;

// A corner of the difference of two solids, and the point of the first one that gave it.
struct Corner {
    Exact difference{0};
    Exact onFirst{0};
};

// Up to four corners, each with its share in the point nearest to the origin.
struct Simplex {
    Corner corners[4];
    double shares[4] = {};
    int count = 0;

    // By rising index.
    void Keep(std::initializer_list<std::pair<int, double>> kept) {
        // Corners move down within the same array, so only a rising order keeps one from being
        // overwritten before it is read: keeping 1 and 2 copies 1 to 0, then 2 to 1.
        count = 0;
        for (auto [index, share] : kept) {
            corners[count] = corners[index];
            shares[count++] = share;
        }
    }
    Exact Sum(Exact Corner::*member) const {
        Exact sum(0);
        for (int i = 0; i < count; ++i) sum += shares[i] * (corners[i].*member);
        return sum;
    }
};

// Drops the origin onto the line through both corners and cuts off what lies beyond an end. With
// corners (-1, 2, 0) and (3, 2, 0), `at` is 4 / 16 = 0.25, so the shares are 0.75 and 0.25 and the
// nearest point is (0, 2, 0). Equal corners give length 0, and the first one stays.
void ReduceEdge(Simplex& simplex) {
    Exact a = simplex.corners[0].difference, edge = simplex.corners[1].difference - a;
    double length = glm::dot(edge, edge);
    double at = length > 0 ? -glm::dot(a, edge) / length : 0;
    if (at <= 0) return simplex.Keep({{0, 1}});
    if (at >= 1) return simplex.Keep({{1, 1}});
    simplex.Keep({{0, 1 - at}, {1, at}});
}

// Tells by the signs of areas in which zone around the triangle the origin lies.
void ReduceTriangle(Simplex& simplex) {
    const Corner* corners = simplex.corners;
    Exact a = corners[0].difference, b = corners[1].difference, c = corners[2].difference;
    Exact ab = b - a, ac = c - a;
    double abA = -glm::dot(ab, a), acA = -glm::dot(ac, a);
    if (abA <= 0 && acA <= 0) return simplex.Keep({{0, 1}});
    double abB = -glm::dot(ab, b), acB = -glm::dot(ac, b);
    if (abB >= 0 && acB <= abB) return simplex.Keep({{1, 1}});
    // A product of two normals, written out in dot products: its sign tells on which side of ab
    // the origin falls, and its size becomes the share of c when the origin falls inside.
    double areaC = abA * acB - abB * acA;
    if (areaC <= 0 && abA >= 0 && abB <= 0) {
        double at = abA - abB > 0 ? abA / (abA - abB) : 0;
        return simplex.Keep({{0, 1 - at}, {1, at}});
    }
    double abC = -glm::dot(ab, c), acC = -glm::dot(ac, c);
    if (acC >= 0 && abC <= acC) return simplex.Keep({{2, 1}});
    double areaB = abC * acA - abA * acC;
    if (areaB <= 0 && acA >= 0 && acC <= 0) {
        double at = acA - acC > 0 ? acA / (acA - acC) : 0;
        return simplex.Keep({{0, 1 - at}, {2, at}});
    }
    double areaA = abB * acC - abC * acB;
    double fromB = acB - abB, fromC = abC - acC;
    if (areaA <= 0 && fromB >= 0 && fromC >= 0) {
        double at = fromB + fromC > 0 ? fromB / (fromB + fromC) : 0;
        return simplex.Keep({{1, 1 - at}, {2, at}});
    }
    // The areas divided by their sum give shares that add up to 1. For (-1, -1, 1), (3, -1, 1) and
    // (-1, 3, 1) they are 128, 64 and 64, so the shares are 0.5, 0.25 and 0.25 and the nearest
    // point is (0, 0, 1).
    double area = areaA + areaB + areaC;
    simplex.Keep({{0, areaA / area}, {1, areaB / area}, {2, areaC / area}});
}

// Keeps the corners of the face nearest to the origin; all four when it lies inside.
void ReduceTetrahedron(Simplex& simplex) {
    static constexpr int faces[4][4] = {{0, 1, 2, 3}, {0, 2, 3, 1}, {0, 3, 1, 2}, {1, 3, 2, 0}};
    Simplex best;
    double bestDistance = 0;
    for (const int* face : faces) {
        Exact a = simplex.corners[face[0]].difference;
        auto edgeTo = [&](int i) { return simplex.corners[face[i]].difference - a; };
        Exact normal = glm::cross(edgeTo(1), edgeTo(2));
        // The product is positive when the origin and the opposite corner, the fourth index, are
        // on the same side. Four corners in one plane give 0, so their faces are still tried
        // instead of passing for a solid around the origin.
        if (-glm::dot(a, normal) * glm::dot(edgeTo(3), normal) > 0)
            continue;   // on the inner side of this face
        Simplex candidate;
        for (int i = 0; i < 3; ++i) candidate.corners[i] = simplex.corners[face[i]];
        candidate.count = 3;
        ReduceTriangle(candidate);
        Exact nearest = candidate.Sum(&Corner::difference);
        double distance = glm::dot(nearest, nearest);
        if (best.count > 0 && distance >= bestDistance) continue;
        best = candidate;
        bestDistance = distance;
    }
    // Without a candidate the origin is behind all four faces; the count stays 4, which Search
    // reads as overlap.
    if (best.count > 0) simplex = best;
}

// Searches the point nearest to the origin of the difference of two solids (Gilbert, Johnson and Keerthi);
// gives its distance, 0 when they overlap. Radii are left out. With a limit of 0 or more it only decides
// whether the distance is above it, which is much quicker.
double Search(const Convex& a, const Convex& b, const Vec3& path, double limit, Simplex& simplex) {
    Exact between = Exact(a.center) - Exact(b.center);
    // Merely a first guess at a direction, not a corner of the difference. So the simplex starts
    // empty, and the first corner is taken even if it lies farther away.
    Exact nearest = between;
    if (glm::dot(nearest, nearest) < 1e-12) nearest = {0, 1, 0};
    double squared = glm::dot(nearest, nearest);
    constexpr int MostRounds = 40;
    for (int round = 0; round < MostRounds; ++round) {
        Vec3 toOrigin(-nearest / std::sqrt(squared));
        Exact onA(a.Support(toOrigin));
        if (Dot(path, toOrigin) < 0) onA -= path;   // where it came from lies farther that way
        Exact difference = between + onA - Exact(b.Support(-toOrigin));
        double ahead = glm::dot(nearest, difference);
        // The whole difference lies beyond the plane through this corner, so ahead / sqrt(squared)
        // is a lower bound of the distance. Comparing squares spares the root, but loses the sign,
        // hence the test of `ahead`. The result just has to be above the limit; it is no distance.
        if (limit >= 0 && ahead > 0 && ahead * ahead > limit * limit * squared) return limit + 1;
        if (simplex.count > 0) {
            bool isOld = squared - ahead <= 1e-9 * squared;
            for (int i = 0; i < simplex.count; ++i) isOld |= simplex.corners[i].difference == difference;
            if (isOld) break;
        }
        // Rounding can make the new corners worse than the old ones. The copy then brings back the
        // corners and shares that belong to the distance in `squared`.
        Simplex before = simplex;
        simplex.corners[simplex.count++] = {difference, onA};
        switch (simplex.count) {
            case 1: simplex.shares[0] = 1; break;
            case 2: ReduceEdge(simplex); break;
            case 3: ReduceTriangle(simplex); break;
            default: ReduceTetrahedron(simplex);
        }
        if (simplex.count == 4) return 0;
        Exact next = simplex.Sum(&Corner::difference);
        double nextSquared = glm::dot(next, next);
        if (before.count > 0 && nextSquared >= squared) {   // as near as numbers allow
            simplex = before;
            break;
        }
        nearest = next;
        squared = nextSquared;
        // With a limit, any point near enough settles the question; the distance returned may then
        // be larger than the true one, though not above the limit.
        if (squared < 1e-12 || (limit >= 0 && squared <= limit * limit)) break;
    }
    return squared < 1e-12 ? 0 : std::sqrt(squared);
}

// How Bullet sees a solid when it looks for the shortest way out.
struct Core {
    const Convex& solid;
    btTransform place;

    btVector3 getLocalSupportWithMargin(const btVector3& direction) const {
        Vec3 point = solid.Support({direction.x(), direction.y(), direction.z()});
        return {point.x, point.y, point.z};
    }
    const btTransform& getWorldTransform() const { return place; }
};

bool IsBall(const Convex& solid) { return !solid.points && solid.half == Zero; }

// Of two boxes, edges or points that overlap: the least overlap along all directions in which they could be
// parted.
Meeting PartBoxes(const Convex& a, const Convex& b) {
    Vec3 between = a.center - b.center;
    float least = INFINITY;
    Vec3 normal = Up;
    // The overlap is what both solids reach along the axis, less the distance of their centers
    // along it: cubes of half 1 with centers 1.8 apart overlap by 1 + 1 - 1.8 = 0.2. An axis with
    // a handicap has to be better by more than that, so near ties fall to the faces of b, which
    // are tried first.
    auto consider = [&](const Vec3& axis, float handicap) {
        Vec3 onA = axis * a.axes, onB = axis * b.axes;
        float overlap =
            Dot(glm::abs(onA), a.half) + Dot(glm::abs(onB), b.half) - std::abs(Dot(between, axis));
        if (overlap + handicap >= least) return;
        least = overlap;
        float side = Dot(between, axis);
        normal = side < 0 || (side == 0 && axis.y < 0) ? -axis : axis;
    };
    for (int i = 0; i < 3; ++i) consider(b.axes[i], 0);
    for (int i = 0; i < 3; ++i) consider(a.axes[i], 1e-4f);
    for (int i = 0; i < 9; ++i) {
        Vec3 axis = Cross(a.axes[i / 3], b.axes[i % 3]);
        if (Dot(axis, axis) > 1e-6f) consider(Normalized(axis), 1e-4f);
    }
    // The middle of the face or edge that is deepest inside.
    Vec3 deepest = a.center, along = normal * a.axes;
    // Walks from the center of a against the normal, skipping axes that are square to it. For a
    // box lying flat, two are skipped, which leaves the middle of its lower face.
    for (int i = 0; i < 3; ++i) {
        if (std::abs(along[i]) > 1e-3f) deepest -= a.axes[i] * std::copysign(a.half[i], along[i]);
    }
    Meeting meeting;
    meeting.normal = normal;
    meeting.distance = -least - a.radius - b.radius;
    meeting.point = deepest + normal * (least + b.radius);
    return meeting;
}

// The shortest way out for solids that overlap even without their radii.
Meeting DeepMeeting(const Convex& a, const Convex& b) {
    if (!a.points && !b.points) return PartBoxes(a, b);
    Vec3 between = a.center - b.center;
    Core first{a, btTransform::getIdentity()}, second{b, btTransform::getIdentity()};
    // Everything is placed relative to the center of a, and the witnesses come back that way too,
    // which is why a.center is added to the point below.
    second.place.setOrigin({-between.x, -between.y, -between.z});
    btGjkEpaSolver3::sResults result;
    Meeting meeting;
    btVector3 guess(between.x, between.y, between.z);
    if (btGjkEpaSolver3_Penetration(first, second, guess.fuzzyZero() ? btVector3(0, 1, 0) : guess, result)) {
        Vec3 apart = FromBullet(result.witnesses[0] - result.witnesses[1]);
        meeting.distance = -Length(apart);
        meeting.normal = -Normalized(apart);
        meeting.point = a.center + FromBullet(result.witnesses[1]);
    } else {
        meeting.point = a.center;
    }
    // Two edges that cross, or a solid without thickness.
    if (meeting.normal == Zero) meeting.normal = between == Zero ? Up : Normalized(between);
    // Bullet saw only the cores, so the radii are added to the depth here. The normal must be
    // settled before the point moves along it.
    meeting.distance -= a.radius + b.radius;
    meeting.point += meeting.normal * b.radius;
    return meeting;
}

// Squared distance of a point from a box, edge or point.
float SquaredGap(const Vec3& point, const Convex& solid) {
    Vec3 local = (point - solid.center) * solid.axes;   // the transposed matrix turns back
    Vec3 away = local - glm::clamp(local, -solid.half, solid.half);
    return Dot(away, away);
}

}   // namespace

// The direction is turned by the transposed axes, which stays right for hulls even if the axes
// scale or skew. It needs no unit length. Edges and points take the box branch with zeros in
// `half`.
Vec3 Convex::Support(const Vec3& direction) const {
    Vec3 local = direction * axes;
    if (!points) {
        return axes * Vec3(std::copysign(half.x, local.x), std::copysign(half.y, local.y),
                           std::copysign(half.z, local.z));
    }
    int best = 0;
    float farthest = Dot(points[0], local);
    for (int i = 1; i < count; ++i) {
        float reach = Dot(points[i], local);
        if (reach <= farthest) continue;
        farthest = reach;
        best = i;
    }
    return axes * points[best];
}

Bounds Convex::WorldBounds() const {
    if (!points) {
        Vec3 reach = glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z;
        return {center, reach + radius};
    }
    Vec3 high(Support(Right).x, Support(Up).y, Support(Forward).z);
    Vec3 low(Support(-Right).x, Support(-Up).y, Support(-Forward).z);
    return Bounds::FromCorners(center + low - radius, center + high + radius);
}

float Convex::InnerRadius() const {
    Vec3 size = points ? WorldBounds().extent : half;
    return std::min({size.x, size.y, size.z}) + radius;
}

bool Touches(const Convex& a, const Convex& b, const Vec3& path) {
    float radii = a.radius + b.radius;
    // A ball at rest needs just the gap from its center to the other core. With a path it would
    // sweep out a capsule, so that case is left to Search.
    if (path == Zero) {
        if (IsBall(a) && !b.points) return SquaredGap(a.center, b) <= radii * radii;
        if (IsBall(b) && !a.points) return SquaredGap(b.center, a) <= radii * radii;
    }
    Simplex simplex;
    return Search(a, b, path, radii, simplex) <= radii;
}

Meeting Between(const Convex& a, const Convex& b) {
    Simplex simplex;
    auto distance = static_cast<float>(Search(a, b, Zero, -1, simplex));
    if (distance < 1e-5f) return DeepMeeting(a, b);
    Meeting meeting;
    meeting.normal = Normalized(Vec3(simplex.Sum(&Corner::difference)));
    meeting.distance = distance - a.radius - b.radius;
    Vec3 onA = a.center + Vec3(simplex.Sum(&Corner::onFirst));
    // Goes from the first core to the second and back out by its radius. For balls at heights 3
    // and 0 with radii 1 and 0.5 the point is at 3 - 2.5 = 0.5 and the distance is 1.5.
    meeting.point = onA - meeting.normal * (distance - b.radius);
    return meeting;
}

// Goes as far as it surely may without touching, looks again, and so on.
bool Sweep(const Convex& a, const Vec3& path, const Convex& b, Meeting& meeting) {
    // Rejects most of the work early, and the loop relies on it: when the way or the steps run out
    // there, a contact is already certain and is reported at the place reached.
    if (!Touches({a.center + path, a.axes, a.half, a.points, a.count, a.radius}, b, path)) return false;
    meeting = Between(a, b);
    if (meeting.distance <= SurfaceDepth) {
        meeting.distance = 0;
        return true;
    }
    Convex moved = a;
    float length = Length(path), covered = 0;
    if (length == 0) return true;
    constexpr int MostSteps = 60;
    for (int i = 0; i < MostSteps; ++i) {
        // The share of each step that goes toward the plane behind which `b` lies. The gap divided
        // by it can be covered without touching: a gap of 2 at a closing of 0.5 allows about 4.
        // The small least step keeps the loop from standing still.
        float closing = -Dot(path, meeting.normal) / length;
        if (closing <= 1e-6f) return false;
        // The last hair is left, so that the normal can still be told.
        covered += std::max(meeting.distance - SurfaceDepth * 0.5f, SurfaceDepth * 0.1f) / closing;
        if (covered > length) break;
        moved.center = a.center + path * (covered / length);
        Meeting next = Between(moved, b);
        if (next.distance <= 0) break;   // the normal from before serves better
        meeting = next;
        if (meeting.distance <= SurfaceDepth) break;
    }
    meeting.distance = std::min(covered, length);
    return true;
}

// --- Rays

// The faces of the box on which the origin lies must all be crossed inward.
static bool LeadsInward(const Vec3& origin, const Vec3& direction, const Vec3& half, Vec3& normal) {
    float steepest = 0;
    for (int i = 0; i < 3; ++i) {
        if (std::abs(origin[i]) < half[i] - SurfaceDepth) continue;
        float inward = origin[i] > 0 ? -direction[i] : direction[i];
        if (inward <= 1e-6f) return false;
        if (inward <= steepest) continue;
        steepest = inward;
        normal = Zero;
        normal[i] = origin[i] > 0 ? 1.0f : -1.0f;
    }
    return steepest > 0;   // otherwise the origin lies inside
}

static bool CastAtBox(const Vec3& origin, const Vec3& direction, const Vec3& half, float& distance,
                      Vec3& normal) {
    distance = 0;
    if (glm::all(glm::lessThanEqual(glm::abs(origin), half + SurfaceDepth))) {
        return LeadsInward(origin, direction, half, normal);
    }
    float exit = INFINITY;
    for (int i = 0; i < 3; ++i) {
        if (std::abs(direction[i]) < 1e-9f) {
            if (std::abs(origin[i]) >= half[i]) return false;
            continue;
        }
        float side = direction[i] > 0 ? 1.0f : -1.0f;
        float in = (-side * half[i] - origin[i]) / direction[i];
        exit = std::min(exit, (side * half[i] - origin[i]) / direction[i]);
        // An entry behind the origin does not count. If none lies ahead the normal stays zero and
        // the ray misses, so the caller has to pass the normal in as zero.
        if (in <= distance) continue;
        distance = in;
        normal = Zero;
        normal[i] = -side;
    }
    return normal != Zero && distance <= exit;
}

// Needs a unit direction. From (-10, 3, 0) along +x at radius 5, `toward` is 10, `rest` is 25 - 9
// = 16 and the distance is 10 - 4 = 6. A grazing ray misses, and an origin inside can give a
// negative distance.
static bool CastAtBall(const Vec3& fromCenter, const Vec3& direction, float radius, float& distance) {
    double toward = -glm::dot(Exact(fromCenter), Exact(direction));
    Exact nearest = Exact(fromCenter) + toward * Exact(direction);
    double rest = double(radius) * radius - glm::dot(nearest, nearest);
    if (toward <= 0 || rest <= 0) return false;
    distance = static_cast<float>(toward - std::sqrt(rest));
    return true;
}

// An upright tube with half a ball at each end.
static bool CastAtCapsule(const Vec3& origin, const Vec3& direction, float half, float radius,
                          float& distance, Vec3& normal) {
    auto fromEdge = [&](const Vec3& point) { return point - Vec3(0, Clamp(point.y, -half, half), 0); };
    Vec3 away = fromEdge(origin);
    float depth = radius - Length(away);
    if (depth >= -SurfaceDepth) {
        distance = 0;
        normal = Normalized(away);
        return depth <= SurfaceDepth && Dot(direction, normal) < -1e-6f;
    }
    distance = INFINITY;
    float end = 0;
    for (float y : {half, -half}) {
        if (CastAtBall(origin - Vec3(0, y, 0), direction, radius, end)) distance = std::min(distance, end);
    }
    float flat = Length(Flat(direction));
    // Seen from above, the tube is a circle. A length found there becomes one along the ray when
    // divided by the flat part of the direction: 3 at 0.6 gives 5. A negative one means that the
    // origin is above or below the tube, where the balls at the ends decide.
    if (half > 0 && flat > 1e-6f && CastAtBall(Flat(origin), Flat(direction) / flat, radius, end) &&
        end >= 0) {
        end /= flat;
        if (std::abs(origin.y + direction.y * end) <= half) distance = std::min(distance, end);
    }
    normal = Normalized(fromEdge(origin + direction * distance));
    return distance < INFINITY;
}

bool CastRay(const Vec3& origin, const Vec3& direction, float length, const Convex& solid, Meeting& meeting) {
    // Distances carry over because the axes must be a plain rotation here. Any radius selects the
    // capsule test, which uses half.y alone, and `points` is not looked at, so hulls and widened
    // boxes need another way.
    Vec3 localOrigin = (origin - solid.center) * solid.axes, localDirection = direction * solid.axes;
    Vec3 normal(0);
    float distance = 0;
    bool isHit = solid.radius > 0 ? CastAtCapsule(localOrigin, localDirection, solid.half.y, solid.radius,
                                                  distance, normal)
                                  : CastAtBox(localOrigin, localDirection, solid.half, distance, normal);
    if (!isHit || distance > length) return false;
    meeting.distance = distance;
    meeting.normal = solid.axes * normal;
    meeting.point = origin + direction * meeting.distance;
    return true;
}

void AppendRoundSurface(const Convex& solid, std::vector<Vec3>& corners) {
    constexpr int Rings = 9, Sides = 12;   // four for each end, and the tube between them
    auto point = [&](int ring, int side) {
        // Rings 4 and 5 both get height 0, since 5 - 5 / 5 is 4, but `middle` puts them at
        // opposite ends of the tube. On a sphere they coincide, and the triangles between them
        // have no area.
        float height = Pi * (static_cast<float>(ring - ring / 5) / (Rings - 1) - 0.5f);
        float turn = TwoPi * static_cast<float>(side % Sides) / Sides;
        Vec3 onBall(std::cos(height) * std::sin(turn), std::sin(height), std::cos(height) * std::cos(turn));
        float middle = ring < 5 ? -solid.half.y : solid.half.y;
        return solid.center + solid.axes * (onBall * solid.radius + Vec3(0, middle, 0));
    };
    for (int ring = 0; ring < Rings; ++ring) {
        for (int side = 0; side < Sides; ++side) {
            Vec3 a = point(ring, side), b = point(ring, side + 1), c = point(ring + 1, side + 1),
                 d = point(ring + 1, side);
            if (ring > 0) corners.insert(corners.end(), {a, c, b});
            if (ring < Rings - 1) corners.insert(corners.end(), {a, d, c});
        }
    }
}

}   // namespace Physics
