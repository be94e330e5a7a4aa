/*
 * Works out where the eight grids lie, in cells from the body's middle, with x across the sword, y
 * through its thickness and z toward the tip. SplitPosition spreads the grids by their full sizes.
 * CombinedPositions starts from there, measures how far the blocks of a part are from those they
 * will meet, and moves the part by that. Combine stores the result in the sword, and has to run
 * again when blocks change.
 */
#include "swordcasting/sword/SwordLayout.h"

#include <span>

namespace SwordLayout {
namespace {

using enum SwordPartType;

struct SizeStep {
    int fromLevel;
    Size size;
};

// The steps rise by level, which GetActualSizeByLevel relies on, and the last one is the full
// grid. The arrays are static because a span just points at them. Body and blades get longer at
// the same levels, so their lengths stay equal.
std::span<const SizeStep> SizeSteps(SwordPartType type) {
    static const SizeStep head[] = {{0, {4, 4}}, {4, {4, 6}}, {7, {6, 6}}, {18, {6, 8}}};
    static const SizeStep body[] = {{0, {2, 12}},  {2, {2, 18}},  {5, {4, 18}},
                                    {10, {4, 20}}, {14, {6, 22}}, {20, {6, 24}}};
    static const SizeStep blade[] = {{0, {1, 12}},  {2, {1, 18}},  {5, {2, 18}},
                                     {10, {2, 20}}, {14, {4, 22}}, {20, {4, 24}}};
    static const SizeStep ridge[] = {{0, {2, 6}}, {6, {2, 8}}, {12, {4, 12}}};
    static const SizeStep guard[] = {{0, {6, 3}}, {3, {8, 4}}, {8, {10, 5}}, {16, {12, 5}}};
    static const SizeStep hand[] = {{0, {2, 4}}, {3, {4, 6}}, {8, {6, 7}}, {16, {6, 8}}};
    switch (type) {
        case Head: return head;
        case Body: return body;
        case LeftBlade:
        case RightBlade: return blade;
        case TopRidge:
        case BottomRidge: return ridge;
        case Grid: return guard;
        case Hand: return hand;
    }
    return {};
}

// The parts of a sword on their way together.
struct Assembly {
    const SwordData& sword;
    Places places;

    // From the middle of a block of this part to the nearest face of another part's, at most `reach`.
    float ContactDistance(SwordPartType type, const Vec3& direction, float reach) const {
        std::vector<Vec3> own = Blocks(type);
        for (SwordPartType other : SwordPartTypes) {
            if (other == type) continue;
            for (const Vec3& target : Blocks(other)) {
                for (const Vec3& from : own) reach = std::min(reach, RayDistance(from, direction, target));
            }
        }
        return reach;
    }

    std::vector<Vec3> Blocks(SwordPartType type) const {
        std::vector<Vec3> middles;
        if (const SwordData::SwordPartInfo* part = sword.Find(type)) {
            for (auto& block : part->blockInfos)
                middles.push_back(places.Of(type) + CellPosition(type, block.location));
        }
        return middles;
    }

    // Along an axis to the cube around `middle`; endless when it passes by.
    static float RayDistance(const Vec3& from, const Vec3& direction, const Vec3& middle) {
        // A cube 3 ahead gives 2.5, the way to its near face. Cubes are 1 wide, and one that lies
        // exactly half a cell aside still counts as hit.
        float ahead = Dot(middle - from, direction);
        Vec3 aside = glm::abs(middle - from - direction * ahead);
        bool hits = ahead >= 0.5f && std::max({aside.x, aside.y, aside.z}) <= 0.5f;
        return hits ? ahead - 0.5f : INFINITY;
    }
};

// How far the parts go when they meet nothing.
struct Reach {
    // Each is the distance of the part's grid in SplitPosition, plus half a cell for each block
    // middle that is measured from: 18 + 0.5 for the head, 25 + 1 for the hand, which is measured
    // by way of the guard. The blades get no such half, so the inner blocks of full ones end half
    // a cell inside a full body.
    float blade, head, guard, handWithoutGuard;
};
constexpr float HandReach = 20;

}   // namespace

Size GetActualSizeByLevel(SwordPartType type, int level) {
    Size size;
    for (const SizeStep& step : SizeSteps(type)) {
        // The last step not above the level wins: a head of level 5 gets {4, 6}, the step from 4.
        // Levels below 0 count as 0.
        if (step.fromLevel <= std::max(level, 0)) size = step.size;
    }
    return size;
}

Vec3 CellPosition(SwordPartType type, const Location& cell) {
    Size size = FullSize(type);
    // Goes by the full grid whatever the level, so a cell keeps its place when more of them open.
    // Cell 0,0 of the 6 by 8 head lies at x -2.5, z 3.5.
    return Vec3(cell.x - (size.length - 1) / 2.0, 0, (size.width - 1) / 2.0 - cell.y);
}

Vec3 GetScaleBySwordPartType(SwordPartType type) {
    if (type == Head || type == LeftBlade || type == RightBlade) return {1, 0.5f, 1};
    if (type == TopRidge || type == BottomRidge) return {0.99f, 1, 1};   // its sides never lie in the body's
    return type == Grid ? Vec3(1, 2, 1) : One;
}

Vec3 SplitPosition(SwordPartType type, SwordCastingMode mode) {
    bool paints = mode == SwordCastingMode::SwordBlock;
    float gap = paints ? 0 : 2;
    auto half = [](SwordPartType of) { return Vec2(FullSize(of).length, FullSize(of).width) / 2.0f; };
    Vec2 reach = half(Body) + half(type);
    // For painting, the ridges lie beside the blades instead of over and under the body.
    float ridgeAside = half(Body).x + half(type).y + 2;
    switch (type) {
        case Head: return {0, 0, gap + reach.y};
        case LeftBlade: return {-gap - reach.x, 0, 0};
        case RightBlade: return {gap + reach.x, 0, 0};
        case TopRidge: return paints ? Vec3(-ridgeAside, 0, 0) : Vec3(0, 3, -6);
        case BottomRidge: return paints ? Vec3(ridgeAside, 0, 0) : Vec3(0, -3, -6);
        case Grid: return {0, 0, -gap - reach.y};
        case Hand: return {0, 0, -2 * gap - reach.y - 2 * half(Grid).y};
        case Body: break;
    }
    return Zero;
}

Places CombinedPositions(const SwordData& sword, SwordCastingMode mode) {
    bool paints = mode == SwordCastingMode::SwordBlock;
    Reach reach = paints ? Reach{5, 16.5f, 15, 22} : Reach{7, 18.5f, 17, 26};
    Assembly parts{sword, {}};
    for (SwordPartType type : SwordPartTypes) parts.places.Of(type) = SplitPosition(type, mode);

    // All that move together are measured before any of them has moved.
    float left = parts.ContactDistance(LeftBlade, Right, reach.blade);
    float right = parts.ContactDistance(RightBlade, -Right, reach.blade);
    // With a full body and blade in part mode the way is 2.5, so the left blade goes from -7 to
    // -4.5.
    parts.places.Of(LeftBlade).x = left - reach.blade;
    parts.places.Of(RightBlade).x = reach.blade - right;

    // The blades are in place by now, as head and guard may meet their ends too.
    float head = parts.ContactDistance(Head, -Forward, reach.head);
    float guard = parts.ContactDistance(Grid, Forward, reach.guard);
    // The hand has to follow the guard, so the guard's own way is added to the gap between the
    // two.
    float hand = guard + parts.ContactDistance(Grid, -Forward, HandReach);
    // Without a guard to measure from, the sum is above the limit. When painting, the hand is then
    // pushed to what lies ahead of it, and the half cell makes up for the second one in its reach.
    if (hand > HandReach && paints) hand = parts.ContactDistance(Hand, Forward, HandReach) + 0.5f;
    parts.places.Of(Head).z = reach.head - head;
    parts.places.Of(Grid).z = guard - reach.guard;
    parts.places.Of(Hand).z = hand - reach.handWithoutGuard;

    parts.places.Of(TopRidge) = {0, 0.5f, parts.places.Of(TopRidge).z};
    parts.places.Of(BottomRidge) = {0, -0.5f, parts.places.Of(BottomRidge).z};
    return parts.places;
}

void Combine(SwordData& sword, SwordCastingMode mode) {
    Places places = CombinedPositions(sword, mode);
    for (SwordData::SwordPartInfo& part : sword.partInfos) {
        part.combinePosition = places.Of(part.partType);
        for (auto& block : part.blockInfos) {
            block.position = part.combinePosition + CellPosition(part.partType, block.location);
        }
    }
}

}   // namespace SwordLayout
