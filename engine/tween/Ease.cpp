/*
 * Registers the names of the eases and computes their values. Both count on the order of the enum:
 * from InSine on it holds triples of in, out and in-out, with the families in the order of the
 * name list and of the cases in In. A change to one of the three has to be made in all.
 */
#include "engine/tween/Ease.h"

#include "engine/Type.h"

REGISTER_ENUM(Ease) {
    Member("linear", Ease::Linear);
    Member("smooth", Ease::Smooth);
    const char* families[] = {"Sine", "Quad", "Cubic", "Quint", "Back", "Elastic", "Bounce"};
    int value = static_cast<int>(Ease::InSine);
    for (std::string family : families) {
        for (const char* way : {"in", "out", "inOut"}) Member(way + family, static_cast<Ease>(value++));
    }
}

namespace {

// The "in" form of each family; the others follow from it.
float In(int family, float t) {
    constexpr float overshoot = 1.70158f;   // a tenth of the way
    constexpr float period = 0.3f;
    switch (family) {
        case 0: return 1 - std::cos(t * Pi / 2);
        case 1: return t * t;
        case 2: return t * t * t;
        case 3: return t * t * t * t * t;
        case 4: return t * t * ((overshoot + 1) * t - overshoot);
        case 5: return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * TwoPi / period);
        default: break;
    }
    // A ball that falls from the end and bounces three times, seen backwards.
    constexpr float pull = 7.5625f, width = 2.75f;
    struct Bounce {
        float end, middle, height;
    };
    constexpr Bounce bounces[] = {
        {1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {width, 2.625f, 0.984375f}};
    float fallen = (1 - t) * width;
    for (const Bounce& bounce : bounces) {
        // At t = 0 `fallen` is 2.75, the last arc gives 0.015625 + 0.984375 and the result is 0.
        float off = (fallen - bounce.middle) / width;
        if (fallen <= bounce.end) return 1 - (pull * off * off + bounce.height);
    }
    return 0;
}

}   // namespace

float Eased(Ease ease, float t) {
    // Besides clamping, this makes the ends exact: the elastic form alone would give about -0.0005
    // at 0.
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    if (ease == Ease::Smooth) return t * t * (3 - 2 * t);
    // OutQuad lies 4 after InSine: family 1, way 1, so t = 0.5 gives 1 - 0.25 = 0.75.
    int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    int family = index / 3;
    switch (index % 3) {
        case 0: return In(family, t);
        case 1: return 1 - In(family, 1 - t);
        default: return t < 0.5f ? In(family, 2 * t) / 2 : 1 - In(family, 2 - 2 * t) / 2;
    }
}
