#include "arena/stage/ArenaSand.h"

#include "engine/graphics/meshes/MeshBuilder.h"
#include "engine/graphics/models/MeshRenderer.h"

using FloorPattern = ArenaSand::Pattern;

REGISTER_ENUM(FloorPattern) {
    Member("None", FloorPattern::None);
    Member("Squares", FloorPattern::Squares);
    Member("Stripes", FloorPattern::Stripes);
    Member("Wedges", FloorPattern::Wedges);
    Member("Circles", FloorPattern::Circles);
}

REGISTER_COMPONENT(ArenaSand) {
    Field("pattern", &ArenaSand::pattern);
    Field("second", &ArenaSand::second);
    Field("field", &ArenaSand::field);
    Field("radius", &ArenaSand::radius);
    Field("fresh", &ArenaSand::fresh);
    Field("worn", &ArenaSand::worn);
    Field("paint", &ArenaSand::paint);
    Field("rings", &ArenaSand::rings);
    Field("scuffs", &ArenaSand::scuffs);
}

namespace {

constexpr float AboveGround = 0.012f;   // of what lies on the sand, below all marks of the fight

Vec3 OnCircle(float radius, float angle) { return {std::cos(angle) * radius, 0, std::sin(angle) * radius}; }

constexpr int FieldsRound = 48;   // of round patterns; a wedge is three of them

// 1 on a circle, down to 0 at `width` beside it.
float Near(float distance, float circle, float width) {
    return std::max(1 - std::abs(distance - circle) / width, 0.0f);
}

}   // namespace

void ArenaSand::OnCreate() {
    MeshBuilder builder;
    switch (pattern) {
        case Pattern::None: AddGround(builder); break;
        case Pattern::Squares:
        case Pattern::Stripes: AddSquareFields(builder); break;
        default: AddRoundFields(builder); break;
    }
    for (float ring : rings) AddRing(builder, ring);
    for (int i = 0; i < scuffs; ++i) AddScuff(builder);
    Get<MeshRenderer>()->SetMesh(builder.Build());
}

// Opponents circle each other at a distance, and all sand ends up at the fence.
float ArenaSand::WearAt(const Vec3& place) const {
    float distance = Length(place);
    float patches = std::sin(place.x * 0.37f + 1.3f * std::sin(place.z * 0.23f)) *
                    std::sin(place.z * 0.41f + 1.1f * std::sin(place.x * 0.29f + 2));
    float track = Near(distance + 1.2f * std::sin(place.x * 0.31f), radius * 0.44f, 2.6f);
    float edge = Clamp01((distance - radius * 0.78f) / (radius * 0.2f));
    return Clamp01(0.16f + 0.2f * patches + 0.3f * track + 0.6f * edge);
}

Color ArenaSand::ColorAt(const Vec3& place, bool isOnSecond) const {
    return Color::Lerp(isOnSecond ? second : fresh, worn, WearAt(place));
}

bool ArenaSand::IsOnSecond(const Vec3& place) const {
    auto isOdd = [](float fields) { return (static_cast<int>(std::floor(fields)) & 1) != 0; };
    switch (pattern) {
        case Pattern::Squares: return isOdd(place.x / field) != isOdd(place.z / field);
        case Pattern::Stripes: return isOdd(place.x / field);
        case Pattern::Wedges: return isOdd(std::atan2(place.z, place.x) / TwoPi * (FieldsRound / 3));
        case Pattern::Circles: return isOdd(Length(Flat(place)) / field);
        default: return false;
    }
}

// Those at the edge reach under the stands.
void ArenaSand::AddSquareFields(MeshBuilder& builder) const {
    int half = Ceiling(radius / field);
    for (int x = -half; x < half; ++x) {
        for (int z = -half; z < half; ++z) {
            Vec3 corner = Vec3(x, 0, z) * field, across = Right * field, along = Forward * field;
            if (Length(corner + (across + along) / 2.0f) > radius + field * 0.71f) continue;
            AddField(builder, {corner, corner + across, corner + across + along, corner + along});
        }
    }
}

void ArenaSand::AddRoundFields(MeshBuilder& builder) const {
    for (float inner = 0; inner < radius; inner += field) {
        float outer = std::min(inner + field, radius);
        for (int i = 0; i < FieldsRound; ++i) {
            float from = TwoPi * static_cast<float>(i) / FieldsRound, to = from + TwoPi / FieldsRound;
            AddField(builder, {OnCircle(inner, from), OnCircle(outer, from), OnCircle(outer, to),
                               OnCircle(inner, to)});
        }
    }
}

void ArenaSand::AddField(MeshBuilder& builder, const std::array<Vec3, 4>& corners) const {
    bool isOnSecond = IsOnSecond((corners[0] + corners[2]) / 2.0f);
    uint32_t last = 0;
    for (const Vec3& corner : corners) {
        builder.color = ColorAt(corner, isOnSecond);
        last = builder.Vertex(corner, Up);
    }
    builder.Indices(last - 3, last - 2, last - 1);
    builder.Indices(last - 3, last - 1, last);
}

void ArenaSand::AddGround(MeshBuilder& builder) const {
    constexpr int Rings = 16, Sides = 64;
    for (int ring = 0; ring <= Rings; ++ring) {
        for (int side = 0; side <= Sides; ++side) {
            float angle = TwoPi * static_cast<float>(side % Sides) / Sides;
            Vec3 place = OnCircle(radius * static_cast<float>(ring) / Rings, angle);
            builder.color = ColorAt(place);
            uint32_t here = builder.Vertex(place, Up), inner = here - Sides - 1;
            if (ring == 0 || side == 0) continue;
            builder.Indices(here, inner, inner - 1);
            builder.Indices(here, inner - 1, here - 1);
        }
    }
}

void ArenaSand::AddRing(MeshBuilder& builder, float ring) {
    constexpr float Width = 0.28f, PieceLength = 0.5f;
    int pieces = static_cast<int>(TwoPi * ring / PieceLength);
    for (int i = 0; i < pieces; ++i) {
        float from = TwoPi * static_cast<float>(i) / static_cast<float>(pieces);
        float to = TwoPi * static_cast<float>(i + 1) / static_cast<float>(pieces);
        float left = 0.85f - WearAt(OnCircle(ring, from)) + chance.Range(-0.15f, 0.15f);
        if (left < 0.1f) continue;
        builder.color = Color::Lerp(ColorAt(OnCircle(ring, from)), paint, Clamp01(left));
        Vec3 up = Up * AboveGround;
        float inside = ring - Width / 2, outside = ring + Width / 2;
        builder.Quad(OnCircle(inside, from) + up, OnCircle(outside, from) + up, OnCircle(outside, to) + up,
                     OnCircle(inside, to) + up);
    }
}

// Where a boot has slid: a bent stroke that runs out thinly at both ends.
void ArenaSand::AddScuff(MeshBuilder& builder) {
    constexpr int Pieces = 3;
    Vec2 spot = chance.InCircle() * (radius * 0.95f);
    Vec3 place{spot.x, AboveGround, spot.y};
    float yaw = chance.Range(0.0f, 360.0f), bend = chance.Range(-25.0f, 25.0f);
    float width = chance.Range(0.05f, 0.13f), piece = chance.Range(0.25f, 0.7f);
    Color shade = chance.Chance(0.3f) ? Color::Lerp(ColorAt(place), White, 0.16f)
                                      : Color::Lerp(ColorAt(place), worn, chance.Range(0.3f, 0.8f));
    builder.color = shade;
    Vec3 side{0};
    for (int i = 0; i < Pieces; ++i) {
        Quat turn = FromEuler({0, yaw, 0});
        Vec3 next = place + turn * Forward * piece;
        Vec3 nextSide = i + 1 < Pieces ? turn * Right * width : Zero;
        builder.Quad(place - side, place + side, next + nextSide, next - nextSide);
        place = next;
        side = nextSide;
        yaw += bend;
    }
}
