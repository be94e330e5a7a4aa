#include "units/damage/CombatFeelingConfig.h"

#include <algorithm>

namespace {

struct Feeling {
    float above;   // this damage
    float slowTime, shakeSizeFactor, shakeDuration;
};
constexpr Feeling feelings[] = {
    {1000, 0.13f, 1.5f, 0.1f}, {800, 0.12f, 1.5f, 0.1f},  {600, 0.11f, 1.4f, 0.08f},
    {400, 0.10f, 1.3f, 0.06f}, {300, 0.09f, 1.2f, 0.04f}, {200, 0.09f, 1.1f, 0.02f},
    {100, 0.08f, 1.0f, 0},
};
constexpr Feeling weakest{0, 0.07f, 1.0f, 0};

const Feeling& FeelingOf(float damage) {
    for (const Feeling& feeling : feelings) {
        if (damage > feeling.above) return feeling;
    }
    return weakest;
}

}   // namespace

namespace CombatFeelingConfig {

float GetHitMoveDis(float damage) { return std::min(damage / 9000 + 0.05f, 0.2f); }
float GetHitSlowTime(float damage) { return FeelingOf(damage).slowTime; }
float GetExtraShakeSizeFactor(float damage) { return FeelingOf(damage).shakeSizeFactor; }
float GetExtraShakeDuration(float damage) { return FeelingOf(damage).shakeDuration; }

}   // namespace CombatFeelingConfig
