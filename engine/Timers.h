#pragma once

#include "engine/Ref.h"

#include <functional>

class RunningTimer;
using Timer = Ref<RunningTimer>;   // absent once the timer has ended

// Calls after a time, free of any object. With a target they have no effect once that is gone.
namespace Timers {

Timer After(double seconds, std::function<void()> action, Ref<Referable> target = nullptr);
Timer AfterReal(double seconds, std::function<void()> action, Ref<Referable> target = nullptr);
// At the end of the frame that comes `frames` later; 0 is this frame.
Timer AfterFrames(int frames, std::function<void()> action);

// Again and again; several times in one frame when the frame was long. The first call comes after
// `first` seconds, 0 is at once.
Timer Every(double interval, std::function<void()> action, double first, Ref<Referable> target = nullptr);
Timer EveryReal(double interval, std::function<void()> action, double first, Ref<Referable> target = nullptr);

void Cancel(Timer timer);

// For the frame loop.
void Update();
void CancelAll();

}   // namespace Timers
