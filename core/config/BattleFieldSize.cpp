/*
 * Draws random places on the arena's disc and holds walkers and bosses back from its rim.
 */
#include "core/config/BattleFieldSize.h"

#include "engine/Random.h"

#include <algorithm>

namespace BattleFieldSize {

Vec3 GetRandomPosition() {
    Vec2 point = Random::InCircle() * MAX_RADIUS;
    return {point.x, 0, point.y};
}

Vec3 GetRandomValidPositionInRange(Vec3 originPos, float minDistance, float maxDistance) {
    constexpr float pulledTo = 20;
    constexpr int mostDraws = 1000;   // only distances that fit nowhere need so many
    Vec3 fromCenter = originPos - CENTER;
    // A place at x = 30 is pulled to x = 20, which leaves 1 to the rim.
    if (glm::length(fromCenter) > MAX_RADIUS) originPos = CENTER + pulledTo * glm::normalize(fromCenter);
    originPos.y = 0;
    for (int draw = 0; draw < mostDraws; ++draw) {
        Vec3 direction = Random::OnSphere();
        direction.y = 0;
        // A direction straight up or down has no length once it is flattened, so it can't be
        // normalized.
        if (glm::length(direction) == 0) continue;
        Vec3 point = originPos + glm::normalize(direction) * Random::Range(minDistance, maxDistance);
        if (glm::distance(point, CENTER) <= MAX_RADIUS) return point;
    }
    return originPos;
}

// Who is farther out already may still come back.
static float FarthestFrom(const Vec3& place) {
    constexpr float Farthest = 19;
    return std::max(Farthest, Length(Flat(place)));
}

Vec3 StepInside(const Vec3& place, const Vec3& step) {
    const Vec3 next = place + Flat(step);
    // From 18 out, a step of 2 outwards would end at 20, beyond 19, so the whole step is dropped.
    return Length(Flat(next)) <= FarthestFrom(place) ? next : place;
}

Vec3 WalkInside(const Vec3& place, const Vec3& step) {
    const Vec3 next = place + Flat(step);
    const float beyond = Length(Flat(next)) - FarthestFrom(place);
    // Only the excess is taken back towards the centre, 20 out becoming 19, so the sideways part
    // of a step remains.
    return beyond <= 0 ? next : next - Normalized(Flat(next)) * beyond;
}

}   // namespace BattleFieldSize
