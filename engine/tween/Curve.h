#pragma once

#include "engine/Convert.h"
#include "engine/tween/Ease.h"

#include <vector>

// A value over time that is drawn by hand: smooth between its keys, constant outside them. In data files
//
//     "outQuad"                       an ease, from (0, 0) to (1, 1)
//     [[0, 0], [0.2, 1.5], [1, 1]]    smooth through these points
//     [[0, 0, 4], [1, 1, 0, 2]]       with the slope at the key, or those before and after it
//     2.5                             always this
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float slopeBefore = 0, slopeAfter = 0;
    };

    // Without keys it follows an ease.
    Curve(Ease ease = Ease::Linear) : ease(ease) {}
    explicit Curve(std::vector<Key> keys);
    static Curve Linear(float startTime, float start, float endTime, float end);
    static Curve EaseInOut(float startTime = 0, float start = 0, float endTime = 1, float end = 1);
    static Curve Through(const std::vector<Vec2>& points);

    float At(float time) const;
    const std::vector<Key>& Keys() const { return keys; }

private:
    friend struct Converter<Curve>;
    std::vector<Key> keys;
    Ease ease = Ease::Linear;
};
DECLARE_CONVERTER(Curve);
