#pragma once

#include "engine/Math.h"

#include <cstdint>
#include <vector>

// One seedable stream of random numbers, the same on every machine. The game uses the common one
// through the functions in `Random`; a feature that must not disturb it keeps a stream of its own.
class RandomStream {
public:
    explicit RandomStream(uint64_t seed = 1) { Seed(seed); }
    void Seed(uint64_t seed) { state = seed * 0x9E3779B97F4A7C15ull + 0x632BE59BD9B4E019ull; }

    uint32_t Next();
    float Value();                       // 0 to 1, both included
    float Range(float from, float to);   // both included
    int Range(int from, int to);         // `to` is never given
    int RangeTo(int from, int to);       // `to` may be given
    bool Chance(float probability) { return Value() < probability; }
    Vec2 InCircle();   // of radius 1
    Vec3 InSphere();
    Vec3 OnSphere();
    // An index with a chance in proportion to its weight; -1 when no weight is above 0.
    int Weighted(const std::vector<float>& weights);
    template <class T>
    const T& Pick(const std::vector<T>& items) {
        return items.at(static_cast<size_t>(Range(0, static_cast<int>(items.size()))));
    }

private:
    uint64_t state;
};

namespace Random {

RandomStream& Common();

inline void Seed(uint64_t seed) { Common().Seed(seed); }
inline float Value() { return Common().Value(); }
inline float Range(float from, float to) { return Common().Range(from, to); }
inline int Range(int from, int to) { return Common().Range(from, to); }
inline int RangeTo(int from, int to) { return Common().RangeTo(from, to); }
inline bool Chance(float probability) { return Common().Chance(probability); }
inline Vec2 InCircle() { return Common().InCircle(); }
inline Vec3 InSphere() { return Common().InSphere(); }
inline Vec3 OnSphere() { return Common().OnSphere(); }
inline int Weighted(const std::vector<float>& weights) { return Common().Weighted(weights); }
template <class T>
const T& Pick(const std::vector<T>& items) {
    return Common().Pick(items);
}

}   // namespace Random
