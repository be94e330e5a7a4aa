#pragma once

#include "swordcasting/sword/SwordData.h"

#include <array>

// Whether the workshop puts a sword together from whole parts, or the player paints it block by block.
enum class SwordCastingMode { SwordPart = 0, SwordBlock = 1 };

// Where the grids of the eight parts lie: pulled apart, and pushed together until their blocks touch.
namespace SwordLayout {

constexpr int HighestLevel = 20;   // at which all cells of a grid can be used

Size GetActualSizeByLevel(SwordPartType type, int level);
inline Size FullSize(SwordPartType type) { return GetActualSizeByLevel(type, HighestLevel); }
Vec3 CellPosition(SwordPartType type, const Location& cell);   // from the middle of its grid
// In the whole sword edges are thinner than the body, and the guard is thicker.
Vec3 GetScaleBySwordPartType(SwordPartType type);

Vec3 SplitPosition(SwordPartType type, SwordCastingMode mode);

// One place for each type of part.
struct Places : std::array<Vec3, 8> {
    Vec3& Of(SwordPartType type) { return (*this)[static_cast<size_t>(type)]; }
    const Vec3& Of(SwordPartType type) const { return (*this)[static_cast<size_t>(type)]; }
};
// Goes by the cells of the blocks alone.
Places CombinedPositions(const SwordData& sword, SwordCastingMode mode);
// Gives the parts those places, and the blocks theirs.
void Combine(SwordData& sword, SwordCastingMode mode);

}   // namespace SwordLayout
