/*
 * Draws step one 64-bit state through Next, and the other methods shape its 32 bits. An added or
 * dropped draw therefore shifts all later numbers of that stream. Common holds the stream behind
 * the `Random` functions, with the default seed until Seed is called.
 */
#include "engine/Random.h"

uint32_t RandomStream::Next() {
    // SplitMix64: each state gives one well mixed number.
    state += 0x9E3779B97F4A7C15ull;
    uint64_t mixed = state;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9ull;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBull;
    return static_cast<uint32_t>((mixed ^ (mixed >> 31)) >> 32);
}

// 24 bits are what a float holds exactly; dividing by 2^24 - 1 makes 1 reachable.
float RandomStream::Value() { return static_cast<float>(Next() >> 8) / 16777215.0f; }

float RandomStream::Range(float from, float to) { return from + (to - from) * Value(); }

int RandomStream::Range(int from, int to) {
    if (to <= from) return from;
    uint64_t span = static_cast<uint64_t>(int64_t{to} - from);
    // Scales the draw to the span: for 0 to 10, a draw of 2^31 gives 5 and the largest gives 9.
    return static_cast<int>(from + static_cast<int64_t>(Next() * span >> 32));
}

int RandomStream::RangeTo(int from, int to) {
    uint64_t span = static_cast<uint64_t>(int64_t{to} - from + 1);
    return to <= from ? from : static_cast<int>(from + static_cast<int64_t>(Next() * span >> 32));
}

Vec2 RandomStream::InCircle() {
    float angle = Value() * TwoPi;
    // The root spreads points evenly over the area: 0.25 gives radius 0.5, which encloses a
    // quarter of the disc.
    float radius = std::sqrt(Value());
    return {std::cos(angle) * radius, std::sin(angle) * radius};
}

Vec3 RandomStream::OnSphere() {
    float angle = Value() * TwoPi;
    float y = Range(-1.0f, 1.0f);
    float radius = std::sqrt(1 - y * y);
    return {std::cos(angle) * radius, y, std::sin(angle) * radius};
}

Vec3 RandomStream::InSphere() { return OnSphere() * std::cbrt(Value()); }

int RandomStream::Weighted(const std::vector<float>& weights) {
    float sum = 0;
    for (float weight : weights) sum += weight > 0 ? weight : 0;
    if (sum <= 0) return -1;
    float left = Value() * sum;
    int last = -1;
    for (size_t i = 0; i < weights.size(); ++i) {
        if (weights[i] <= 0) continue;
        last = static_cast<int>(i);
        left -= weights[i];
        if (left < 0) break;
    }
    // With weights 1, 0, 3 a value of 0.5 leaves 2, then 1, then -2: index 2. A value of 1 ends at
    // 0, not below, and `last` still answers.
    return last;
}

RandomStream& Random::Common() {
    static RandomStream stream;
    return stream;
}
