/*
 * Makes the meshes of the simple shapes and finds them by name in a table. Flat-sided bodies pass
 * their corners to Face, which works out the front itself, mostly by way of Pillar. Round bodies
 * are described as an outline of Line and Arc pieces, which Turned sweeps about the y axis into
 * smooth strips. RoundedBox instead numbers its shared corners by hand, and the plane and the quad
 * go straight to MeshBuilder. The sized shapes build their proportions into the corners, while the
 * others are meant to be made at size 1 and stretched.
 */
#include "engine/graphics/meshes/Shapes.h"

#include "engine/graphics/meshes/MeshBuilder.h"

#include <algorithm>

namespace Shapes {
namespace {

// --- Bodies with flat faces, each convex and around the origin

// The corners may go round in either direction.
void Face(MeshBuilder& builder, std::vector<Vec3> corners) {
    // The bodies lie around the origin, so the middle of a face points outward. If the normal that
    // MeshBuilder would work out points against it, the corners are reversed. This needs at least
    // three corners, the first three not on one line, and a face whose plane misses the origin;
    // otherwise the product is zero and the given order stays.
    Vec3 middle{0};
    for (const Vec3& corner : corners) middle += corner / static_cast<float>(corners.size());
    if (Dot(Cross(corners[2] - corners[0], corners[1] - corners[0]), middle) < 0) {
        std::reverse(corners.begin(), corners.end());
    }
    if (corners.size() == 4) return builder.Quad(corners[0], corners[1], corners[2], corners[3]);
    // A fan from the first corner, which is right only for convex faces: six corners give four
    // triangles.
    for (size_t i = 2; i < corners.size(); ++i) builder.Triangle(corners[0], corners[i - 1], corners[i]);
}

MeshPointer Box(const Vec3& size) {
    MeshBuilder builder;
    Vec3 half = size * 0.5f;
    for (int axis = 0; axis < 3; ++axis) {
        for (float side : {-1.0f, 1.0f}) {
            std::vector<Vec3> corners;
            // The corners go round the same way on both sides of the axis; Face reverses those
            // that would look inward.
            for (Vec2 corner : {Vec2(-1, -1), Vec2(1, -1), Vec2(1, 1), Vec2(-1, 1)}) {
                Vec3& place = corners.emplace_back();
                place[axis] = side * half[axis];
                place[(axis + 1) % 3] = corner.x * half[(axis + 1) % 3];
                place[(axis + 2) % 3] = corner.y * half[(axis + 2) % 3];
            }
            Face(builder, corners);
        }
    }
    return builder.Build();
}

// The faces keep their flat normals, so the narrow strips between them look round.
MeshPointer RoundedBox(const Vec3& size) {
    MeshBuilder builder;
    Vec3 half = size * 0.5f;
    // At most 0.3 of the shortest half side, so the flat faces never shrink to nothing. A cube of
    // size 1 has half sides of 0.5 and a rounding of 0.15.
    float round = std::min({half.x, half.y, half.z}) * 0.3f;
    uint32_t corners[8][3];   // by corner and the face that it belongs to
    for (int corner = 0; corner < 8; ++corner) {
        Vec3 sign(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
        for (int axis = 0; axis < 3; ++axis) {
            Vec3 normal{0};
            normal[axis] = sign[axis];
            // Each corner of the box becomes three vertices, one on each face that meets there.
            // For the cube of size 1, corner 7 has its x vertex at (0.5, 0.35, 0.35) with the
            // normal (1, 0, 0). Faces, edges and corner pieces all share these 24 vertices, and
            // the normals blend across the strips.
            corners[corner][axis] = builder.Vertex(sign * (half - round) + normal * round, normal);
        }
    }
    // Seen from outside, three mirrored signs turn the direction round.
    auto triangle = [&](bool turned, uint32_t a, uint32_t b, uint32_t c) {
        turned ? builder.Indices(a, c, b) : builder.Indices(a, b, c);
    };
    auto quad = [&](bool turned, uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
        triangle(turned, a, b, c);
        triangle(turned, a, c, d);
    };
    for (int axis = 0; axis < 3; ++axis) {
        // Bits of a corner's number: z is the one along the axis, x and y the two across it. For
        // axis 0 they are 2, 4 and 1, so the face on the low side has the corners 0, 2, 6 and 4.
        int x = 1 << (axis + 1) % 3, y = 1 << (axis + 2) % 3, z = 1 << axis;
        for (int side : {0, z}) {
            quad(side != 0, corners[side][axis], corners[side | x][axis], corners[side | x | y][axis],
                 corners[side | y][axis]);
        }
        // The four edges along this axis.
        int u = (axis + 1) % 3, v = (axis + 2) % 3;
        for (int edge : {0, x, y, x | y}) {
            // An edge with equal signs in both directions across the axis would come out facing
            // inward; one with unequal signs does not.
            bool turned = edge == 0 || edge == (x | y);
            quad(turned, corners[edge][u], corners[edge][v], corners[edge | z][v], corners[edge | z][u]);
        }
    }
    for (int corner = 0; corner < 8; ++corner) {
        // Each positive sign mirrors the corner piece once, so an odd number of them needs the
        // other direction. Corner 0 stays as it is, corner 7 with three is turned.
        bool turned = ((corner & 1) + (corner >> 1 & 1) + (corner >> 2)) % 2 == 1;
        triangle(turned, corners[corner][0], corners[corner][1], corners[corner][2]);
    }
    return builder.Build();
}

MeshPointer Wedge(const Vec3&) {   // rises toward z
    MeshBuilder builder;
    Vec3 a{-0.5f, -0.5f, -0.5f}, b{0.5f, -0.5f, -0.5f}, c{0.5f, -0.5f, 0.5f}, d{-0.5f, -0.5f, 0.5f};
    Vec3 e{0.5f, 0.5f, 0.5f}, f{-0.5f, 0.5f, 0.5f};
    // The slope a, b, e, f goes through the origin, so its middle is zero and Face cannot tell its
    // front. Its order must therefore be right already: it gives a normal along (0, 1, -1), up and
    // toward the low end. The other faces may go round either way.
    for (auto& face : {std::vector{a, b, c, d}, {c, d, f, e}, {a, b, e, f}, {a, d, f}, {b, c, e}}) {
        Face(builder, face);
    }
    return builder.Build();
}

// A body from a flat outline around y, drawn together at the lower and upper end.
MeshPointer Pillar(int corners, float turn, float low, float high, const Vec3& size, float lowTip = 0,
                   float highTip = 0) {
    // Straight sides are made only if high is above low, and each end gets either a tip or a flat
    // lid. A turn of 0.5 moves the corners by half a step. Only the x and z of size count, as the
    // heights are used just as they are given.
    MeshBuilder builder;
    auto at = [&](int corner, float y) {
        float angle = (static_cast<float>(corner) + turn) * TwoPi / static_cast<float>(corners);
        return Vec3(std::cos(angle), 0, std::sin(angle)) * size + Vec3(0, y, 0);
    };
    Vec3 bottom{0, low - lowTip, 0}, top{0, high + highTip, 0};
    std::vector<Vec3> lower, upper;
    for (int i = 0; i < corners; ++i) {
        if (high > low) Face(builder, {at(i, low), at(i + 1, low), at(i + 1, high), at(i, high)});
        if (lowTip > 0) Face(builder, {at(i, low), at(i + 1, low), bottom});
        if (highTip > 0) Face(builder, {at(i, high), at(i + 1, high), top});
        lower.push_back(at(i, low));
        upper.push_back(at(i, high));
    }
    if (lowTip == 0) Face(builder, lower);
    if (highTip == 0) Face(builder, upper);
    return builder.Build();
}

// Round toward z.
MeshPointer HalfCylinder(const Vec3&) {
    constexpr int Steps = 24;
    MeshBuilder builder;
    auto at = [](int step, float y) {
        // The sine runs from 0 to 1 and back, so z covers -0.5 to 0.5 and the body is as deep as
        // it is wide.
        float angle = Pi * static_cast<float>(step) / Steps;
        return Vec3(std::cos(angle) * 0.5f, y, std::sin(angle) - 0.5f);
    };
    std::vector<Vec3> lower, upper;
    for (int i = 0; i <= Steps; ++i) {
        // After the last step it goes back to step 0, which closes the body with the flat side at
        // z = -0.5.
        int next = i == Steps ? 0 : i + 1;
        Face(builder, {at(i, -0.5f), at(next, -0.5f), at(next, 0.5f), at(i, 0.5f)});
        lower.push_back(at(i, -0.5f));
        upper.push_back(at(i, 0.5f));
    }
    Face(builder, lower);
    Face(builder, upper);
    return builder.Build();
}

// With low equal to high there are no straight sides, only the base at -0.5 and a tip 1 above it.
// Half a step of turn puts the corners at 45 degrees, where a radius of sqrt(0.5) gives 0.5 in x
// and z, a square of side 1.
MeshPointer Pyramid(const Vec3&) { return Pillar(4, 0.5f, -0.5f, -0.5f, Vec3(std::sqrt(0.5f)), 0, 1); }
MeshPointer Hexagon(const Vec3&) { return Pillar(6, 0, -0.5f, 0.5f, Vec3(0.5f)); }
// Two tips on one square at height 0, so there are neither straight sides nor lids.
MeshPointer Gem(const Vec3&) { return Pillar(4, 0, 0, 0, Vec3(0.5f), 0.5f, 0.5f); }

// Two edges along x, two flat sides, and a point at the top.
MeshPointer Blade(const Vec3& size) {
    // The point is as long as the blade is wide, but takes no more than the upper half. A size of
    // (0.2, 1, 0.05) has straight sides from -0.5 to 0.3 and its tip at 0.5.
    float point = std::min(size.x, size.y * 0.5f);
    return Pillar(4, 0, -size.y / 2, size.y / 2 - point, size * 0.5f, 0, point);
}

// --- Round bodies: an outline that is turned about y

struct Outline {
    Vec2 place;   // distance from the axis, height
    Vec2 normal;
};

// Pairs of outline points, from the lower end round the outside to the upper end.
void Turn(MeshBuilder& builder, const std::vector<std::pair<Outline, Outline>>& pieces, const Vec3& size,
          int sides) {
    for (auto& [low, high] : pieces) {
        // The last two vertices, at the low and the high end of the piece. Each piece has its own,
        // so pieces with different normals meet in a sharp edge, while arc steps with equal
        // normals look smooth. The loop also makes the first place again at the end, since the
        // texture is at 1 there and not at 0.
        uint32_t before[2] = {};
        for (int side = 0; side <= sides; ++side) {
            float part = static_cast<float>(side) / static_cast<float>(sides), x = std::cos(part * TwoPi),
                  z = std::sin(part * TwoPi);
            uint32_t now[2];
            for (int i = 0; i < 2; ++i) {
                const Outline& point = i ? high : low;
                Vec3 place = Vec3(point.place.x * x, point.place.y, point.place.x * z) * size;
                // Normals are divided by the size where places are multiplied, which keeps them
                // upright on the stretched surface. No side of the size may be zero.
                Vec3 normal = Vec3(point.normal.x * x, point.normal.y, point.normal.x * z) / size;
                now[i] = builder.Vertex(place, Normalized(normal), {part, point.place.y + 0.5f});
            }
            // An end on the axis has all its vertices in one place, so the triangle with two
            // corners there would have no area and is left out.
            if (side > 0 && low.place.x > 0) builder.Indices(before[0], now[0], now[1]);
            if (side > 0 && high.place.x > 0) builder.Indices(before[0], now[1], before[1]);
            before[0] = now[0];
            before[1] = now[1];
        }
    }
}

// An arc of the outline, in degrees: -90 is straight down, 0 outward, 90 up.
void Arc(std::vector<std::pair<Outline, Outline>>& pieces, const Vec2& center, float radius, float from,
         float to, int steps) {
    auto at = [&](int step) {
        float angle = (from + (to - from) * static_cast<float>(step) / static_cast<float>(steps)) * DegToRad;
        Vec2 normal(std::cos(angle), std::sin(angle));
        Vec2 place = center + normal * radius;
        // The cosine of 90 degrees is not exactly zero in floats. Without this, Turn would not see
        // that the end lies on the axis.
        if (std::abs(place.x) < 1e-5f) place.x = 0;
        return Outline{place, normal};
    };
    for (int step = 0; step < steps; ++step) pieces.emplace_back(at(step), at(step + 1));
}

std::pair<Outline, Outline> Line(const Vec2& from, const Vec2& to) {
    // The normal is to the right of the way from one point to the other: going outward it points
    // down, going up it points outward, and going inward it points up. The order of the points
    // thus decides the front, and they must differ.
    Vec2 along = glm::normalize(to - from), normal(along.y, -along.x);
    return {{from, normal}, {to, normal}};
}

MeshPointer Turned(const std::vector<std::pair<Outline, Outline>>& pieces, const Vec3& size = One,
                   int sides = 28) {
    MeshBuilder builder;
    Turn(builder, pieces, size, sides);
    return builder.Build();
}

MeshPointer Sphere(const Vec3&) {
    std::vector<std::pair<Outline, Outline>> pieces;
    Arc(pieces, {0, 0}, 0.5f, -90, 90, 10);
    return Turned(pieces, One, 22);
}

MeshPointer Dome(const Vec3&) {
    std::vector<std::pair<Outline, Outline>> pieces = {Line({0, -0.5f}, {0.5f, -0.5f})};
    Arc(pieces, {0, 0}, 0.5f, 0, 90, 6);
    for (auto& [low, high] : pieces) {   // a half sphere as high as wide
        // The flat bottom is the one piece that starts below 0 and is left as it is. In the arc,
        // heights of 0 to 0.5 become -0.5 to 0.5, and normals take half the y, as the height is
        // doubled.
        if (low.place.y < 0) continue;
        low = {{low.place.x, low.place.y * 2 - 0.5f}, {low.normal.x, low.normal.y * 0.5f}};
        high = {{high.place.x, high.place.y * 2 - 0.5f}, {high.normal.x, high.normal.y * 0.5f}};
    }
    return Turned(pieces);
}

// Its ends are half spheres for a round one, whatever the length.
MeshPointer Capsule(const Vec3& size) {
    // The length as a multiple of the larger width. A size of (1, 3, 1) gives 3, so the half
    // spheres are centred at -1 and 1 and the ends reach -1.5 and 1.5. Below a height of 1 there
    // is no straight piece, and the whole sphere is flattened to size.y.
    float height = size.y / std::max(std::max(size.x, size.z), 1e-5f);
    float middle = std::max(height / 2 - 0.5f, 0.0f);
    std::vector<std::pair<Outline, Outline>> pieces;
    Arc(pieces, {0, -middle}, 0.5f, -90, 0, 5);
    if (middle > 0) pieces.push_back(Line({0.5f, -middle}, {0.5f, middle}));
    Arc(pieces, {0, middle}, 0.5f, 0, 90, 5);
    return Turned(pieces, {size.x, size.y / std::max(height, 1.0f), size.z});
}

MeshPointer Cylinder(const Vec3&) {
    return Turned(
        {Line({0, -0.5f}, {0.5f, -0.5f}), Line({0.5f, -0.5f}, {0.5f, 0.5f}), Line({0.5f, 0.5f}, {0, 0.5f})},
        One, 40);
}

MeshPointer Cone(const Vec3&) {
    return Turned({Line({0, -0.5f}, {0.5f, -0.5f}), Line({0.5f, -0.5f}, {0, 0.5f})});
}

MeshPointer Tube(const Vec3&) {
    constexpr float in = 0.42f, out = 0.5f;
    // The last line goes down, so its normal points to the axis and the inner wall is seen from
    // within.
    return Turned({Line({in, -0.5f}, {out, -0.5f}), Line({out, -0.5f}, {out, 0.5f}),
                   Line({out, 0.5f}, {in, 0.5f}), Line({in, 0.5f}, {in, -0.5f})},
                  One, 40);
}

// As thick as the size is high.
MeshPointer Torus(const Vec3& size) {
    // The radius of the tube before scaling. A size of (2, 0.2, 2) gives 0.05, and as y is scaled
    // by size.x too, the height comes out as 2 * 0.05 * 2 = 0.2. At the upper limit of 0.25 the
    // hole has just closed.
    float thick = Clamp(size.y / std::max(size.x, 1e-5f) * 0.5f, 0.005f, 0.25f);
    std::vector<std::pair<Outline, Outline>> pieces;
    Arc(pieces, {0.5f - thick, 0}, thick, -90, 270, 12);
    return Turned(pieces, {size.x, size.x, size.z});
}

// These lie on the ground of whole arenas, so they need many corners to be round.
constexpr int ManySides = 72;

// The outline goes inward so that the normal points up; the other way round it would face the
// ground.
MeshPointer Disc(const Vec3&) { return Turned({Line({0.5f, 0}, {0, 0})}, One, ManySides); }
MeshPointer Ring(const Vec3&) { return Turned({Line({0.5f, 0}, {0.45f, 0})}, One, ManySides); }
MeshPointer SmallRing(const Vec3&) { return Turned({Line({0.5f, 0}, {0.45f, 0})}, One, 20); }

MeshPointer Plane(const Vec3&) {
    MeshBuilder builder;
    // Not through Face, since the middle is the origin and tells nothing about the front. The
    // order of the corners alone makes it face up.
    builder.Quad({-0.5f, 0, -0.5f}, {0.5f, 0, -0.5f}, {0.5f, 0, 0.5f}, {-0.5f, 0, 0.5f});
    return builder.Build();
}

MeshPointer Quad(const Vec3&) {
    MeshBuilder builder;
    builder.Quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0});
    return builder.Build();
}

// Only the shapes marked true get the real size from Meshes::Find; the others are called with a
// size of 1, so a shape that works with its size needs the mark.
constexpr Shape shapes[] = {
    {"box", Box, false},         {"roundedBox", RoundedBox, true},
    {"sphere", Sphere, false},   {"dome", Dome, false},
    {"capsule", Capsule, true},  {"cylinder", Cylinder, false},
    {"tube", Tube, false},       {"cone", Cone, false},
    {"pyramid", Pyramid, false}, {"hexagon", Hexagon, false},
    {"gem", Gem, false},         {"wedge", Wedge, false},
    {"blade", Blade, true},      {"torus", Torus, true},
    {"plane", Plane, false},     {"disc", Disc, false},
    {"ring", Ring, false},       {"smallRing", SmallRing, false},
    {"quad", Quad, false},       {"halfCylinder", HalfCylinder, false},
};

}   // namespace

const Shape* Find(std::string_view name) {
    auto found =
        std::find_if(std::begin(shapes), std::end(shapes), [&](auto& shape) { return shape.name == name; });
    // Points into the table, so it stays valid as long as the program runs.
    return found == std::end(shapes) ? nullptr : found;
}

}   // namespace Shapes
