#pragma once

// How a change is spread over its time. "In" begins slowly, "out" ends slowly.
enum class Ease {
    Linear,
    Smooth,   // t² (3 - 2t): the soft in-out of curves
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuint,
    OutQuint,
    InOutQuint,
    InBack,
    OutBack,
    InOutBack,   // swings beyond the end
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};

// From 0 at 0 to 1 at 1.
float Eased(Ease ease, float t);
