#pragma once

#include "engine/Color.h"
#include "engine/Math.h"

#include <functional>
#include <type_traits>
#include <utility>

// What a tween does to its target. `t` is 0 at the start and 1 at the end; eases that swing over and
// loops that go on reach beyond.
class TweenChange {
public:
    virtual ~TweenChange() = default;
    virtual void Begin() = 0;           // the delay is over: notes where it sets out from
    virtual float Length() const = 0;   // the way from start to end, for tweens by speed
    virtual void Apply(float t) = 0;
};

// Values on the way from one to another, and how far apart they are.
template <class T>
T Between(const T& start, const T& end, float t) {
    if constexpr (std::is_integral_v<T>) {
        double way = static_cast<double>(end) - static_cast<double>(start);
        return start + static_cast<T>(std::nearbyint(way * t));
    } else {
        return start + (end - start) * t;
    }
}
inline Color Between(const Color& a, const Color& b, float t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}
inline Quat Between(const Quat& start, const Quat& end, float t) { return glm::slerp(start, end, t); }

template <class T>
float WayBetween(const T& start, const T& end) {
    if constexpr (std::is_arithmetic_v<T>) {
        return std::abs(static_cast<float>(end - start));
    } else {
        float sum = 0;
        for (int i = 0; i < T::length(); ++i) {
            float way = end[i] - start[i];
            if (!std::isnan(way)) sum += way * way;
        }
        return std::sqrt(sum);
    }
}
inline float WayBetween(const Color& a, const Color& b) {
    return WayBetween(Vec4(a.r, a.g, a.b, a.a), Vec4(b.r, b.g, b.b, b.a));
}
inline float WayBetween(const Quat& start, const Quat& end) {
    return 2 * std::acos(std::min(1.0f, std::abs(glm::dot(start, end)))) * RadToDeg;
}

template <class T>
class ValueChange : public TweenChange {
public:
    ValueChange(std::function<T()> get, std::function<void(const T&)> set, const T& end)
        : end(end), get(std::move(get)), set(std::move(set)) {}

    void SetOutFrom(const T& value) {
        start = value;
        startIsSet = true;
        set(start);
    }

    void Begin() override {
        if (!startIsSet) start = get();
    }
    float Length() const override { return WayBetween(start, end); }
    // Both ends are hit exactly.
    void Apply(float t) override { set(t == 0 ? start : t == 1 ? end : Between(start, end, t)); }

protected:
    T start{}, end;

private:
    std::function<T()> get;
    std::function<void(const T&)> set;
    bool startIsSet = false;
};
