#pragma once

#include "engine/Math.h"

// The arena is a disc.
namespace BattleFieldSize {

inline constexpr float MAX_RADIUS = 21;
inline constexpr float HEIGHT = 0.3f;
inline const Vec3 CENTER{0, HEIGHT, 0};

// On the ground (height 0), anywhere in the arena.
Vec3 GetRandomPosition();
// On the ground, inside the arena, and that far from a place. When no such point turns up it is the place
// itself; one outside the arena counts as the nearest one well inside.
Vec3 GetRandomValidPositionInRange(Vec3 originPos, float minDistance, float maxDistance);

// Where a step along the ground takes a boss: nowhere when it would bring him too near to the fence.
Vec3 StepInside(const Vec3& place, const Vec3& step);
// The same for whoever walks: he goes along the fence, or he would stand there for good when the player does, too.
Vec3 WalkInside(const Vec3& place, const Vec3& step);

}   // namespace BattleFieldSize
