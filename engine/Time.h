#pragma once

// The clocks. Scaled time stops while the game is paused and follows the engine's scale; unscaled
// and real time do not. Off-screen, real time is the sum of the fixed frame times.
namespace Time {

constexpr float StepLength = 0.02f;   // scaled seconds of one physics step

float Delta();           // scaled seconds of this frame
float UnscaledDelta();   // real seconds of this frame
double Now();            // scaled seconds since the start
double Real();           // real seconds since the start
float UnscaledStep();    // real seconds that one physics step lasts at the present scale
long Frame();

// Whether `clock` has come to `moment`. Sums of frame times miss round moments by a hair; waits, timers
// and tweens of the same length end in the same frame because all of them ask here.
inline bool HasCome(double clock, double moment) { return clock >= moment - 1e-5; }

// The requested scale takes effect at once, except while a pause holds it at 0.
float Scale();
void SetScale(float scale);
void SetPaused(bool paused);
bool IsPaused();

// For the frame loop.
void Reset();
void Advance(double realSeconds);

}   // namespace Time
