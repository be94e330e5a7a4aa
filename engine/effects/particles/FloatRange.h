#pragma once

#include "engine/Convert.h"

class RandomStream;

// A value drawn anew each time: in data files a number, or [from, to].
struct FloatRange {
    float from = 0, to = 0;

    FloatRange() = default;
    FloatRange(float value) : from(value), to(value) {}
    FloatRange(float from, float to) : from(from), to(to) {}

    float Draw(RandomStream& chance) const;
};
DECLARE_CONVERTER(FloatRange);
