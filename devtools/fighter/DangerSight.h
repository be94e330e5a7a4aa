#pragma once

#include "engine/Ref.h"
#include "units/hitboxes/GroundShape.h"

#include <vector>

// A part of the ground on which it hurts, or will in a moment.
struct Danger {
    Ref<Referable> source;   // what shows it: the same from its first to its last sight
    GroundShape place;
};

// What anybody can see of what is about to strike: marks on the ground in the colours of danger,
// blows that are falling, and shots on their way.
std::vector<Danger> SeeDangers();
