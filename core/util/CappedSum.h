#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// For counts that can grow without end, such as gold and fans: they stop at the largest number instead of
// turning negative.
inline int CappedSum(int count, int change) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<int64_t>(int64_t{count} + change, Limits::min(), Limits::max()));
}
