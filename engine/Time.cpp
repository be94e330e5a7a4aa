#include "engine/Time.h"

#include "engine/UnpausedTime.h"

#include <algorithm>

namespace Time {
namespace {
float requestedScale = 1;
bool paused = false;
float delta = 0;
float unscaledDelta = 0;
float unpausedDelta = 0;
double now = 0;
double real = 0;
double unpaused = 0;
long frame = 0;
}   // namespace

float Delta() { return delta; }
float UnscaledDelta() { return unscaledDelta; }
float UnpausedDelta() { return unpausedDelta; }
double Now() { return now; }
double Real() { return real; }
double Unpaused() { return unpaused; }
float UnscaledStep() { return Scale() > 0 ? StepLength / Scale() : 0; }
long Frame() { return frame; }

float Scale() { return paused ? 0 : requestedScale; }
void SetScale(float scale) { requestedScale = std::max(0.0f, scale); }
void SetPaused(bool value) { paused = value; }
bool IsPaused() { return paused; }

void Reset() {
    requestedScale = 1;
    paused = false;
    delta = unscaledDelta = unpausedDelta = 0;
    now = real = unpaused = 0;
    frame = 0;
}

void Advance(double realSeconds) {
    ++frame;
    real += realSeconds;
    now += realSeconds * Scale();
    unscaledDelta = static_cast<float>(realSeconds);
    delta = unscaledDelta * Scale();
    unpausedDelta = paused ? 0 : unscaledDelta;
    if (!paused) unpaused += realSeconds;
}

}   // namespace Time
