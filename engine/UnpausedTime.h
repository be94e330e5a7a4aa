#pragma once

#include "engine/Routine.h"
#include "engine/Time.h"
#include "engine/Timers.h"

// Real time without the pauses. What a fight does at its own pace in slow motion counts on this clock: it ignores
// the scale, but stands still under the pause menu.
namespace Time {

float UnpausedDelta();   // seconds of this frame
double Unpaused();       // seconds since the start

}   // namespace Time

namespace Timers {

Timer AfterUnpaused(double seconds, std::function<void()> action, Ref<Referable> target = nullptr);

}   // namespace Timers

struct UnpausedSeconds : Until {
    explicit UnpausedSeconds(double seconds)
        : Until([left = seconds]() mutable { return Time::HasCome(0, left -= Time::UnpausedDelta()); }) {}
};
