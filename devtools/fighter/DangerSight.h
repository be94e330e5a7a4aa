#pragma once

#include "engine/Math.h"
#include "engine/Ref.h"

#include <vector>

// A part of the floor on which it hurts, or will in a moment.
struct DangerZone {
    Ref<Referable> source;   // what shows it: the same from its first to its last sight
    Vec3 center{0};
    Vec3 right{1, 0, 0}, forward{0, 0, 1};
    float halfWidth = 0, halfLength = 0;
    bool isRound = false;

    // How far a point lies within; below 0 outside.
    float Depth(const Vec3& point) const;
};

// What anybody can see of what is about to strike: marks on the ground in the colours of danger,
// blows that are falling, and shots on their way.
std::vector<DangerZone> SeeDangers();
