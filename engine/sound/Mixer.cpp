#include "engine/sound/Mixer.h"

#include "engine/Math.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr size_t MostAtOnce = 48;
constexpr float FadeSeconds = 0.01f;      // from full loudness to silence; a wave that is cut off clicks
constexpr float Highest = 0.9f;           // of the whole; the rest is for what speakers make of it
constexpr float RecoverySeconds = 0.4f;   // until what was held back is as loud as before

// How much of a step's loudness is left below the highest.
float Allowed(const std::vector<float>& step) {
    float peak = 0;
    for (float value : step) peak = std::max(peak, std::abs(value));
    return peak > Highest ? Highest / peak : 1;
}

}   // namespace

int Mixer::Play(std::shared_ptr<const Samples> samples, bool loop, float left, float right, double from) {
    std::lock_guard lock(mutex);
    if (all.size() >= MostAtOnce || samples->values.empty()) return 0;
    const size_t at = 2 * static_cast<size_t>(from * Samples::Rate) % samples->values.size();
    all.push_back({++lastNumber, std::move(samples), loop, false, false, at, {left, right}, {left, right}});
    return lastNumber;
}

Mixer::Playing* Mixer::Find(int number) {
    auto found = std::ranges::find(all, number, &Playing::number);
    return found == all.end() ? nullptr : &*found;
}

void Mixer::SetLoudness(int playing, float left, float right) {
    std::lock_guard lock(mutex);
    if (Playing* found = Find(playing)) {
        found->wanted[0] = left;
        found->wanted[1] = right;
    }
}

void Mixer::SetPaused(int playing, bool paused) {
    std::lock_guard lock(mutex);
    if (Playing* found = Find(playing)) found->isPaused = paused;
}

void Mixer::Stop(int playing) {
    std::lock_guard lock(mutex);
    if (Playing* found = Find(playing)) found->isStopped = true;
}

// Adds one step of a sound. False when it is over.
bool Mixer::Add(Playing& playing, float* out) {
    constexpr float Most = Step / (FadeSeconds * Samples::Rate);
    bool isSilenced = playing.isPaused || playing.isStopped;
    float slope[2];
    for (int side = 0; side < 2; ++side) {
        float change = (isSilenced ? 0 : playing.wanted[side]) - playing.now[side];
        slope[side] = Clamp(change, -Most, Most) / Step;
    }
    if (isSilenced && playing.now[0] == 0 && playing.now[1] == 0) return !playing.isStopped;

    const std::vector<int16_t>& values = playing.samples->values;
    for (size_t i = 0; i < 2 * Step; i += 2) {
        if (playing.at >= values.size()) {
            if (!playing.loop) return false;
            playing.at = 0;
        }
        for (size_t side = 0; side < 2; ++side) {
            playing.now[side] += slope[side];
            out[i + side] += playing.now[side] * static_cast<float>(values[playing.at++]) / 32768;
        }
    }
    // Sums of small steps hardly ever meet their end.
    for (int side = 0; side < 2; ++side) {
        float end = isSilenced ? 0 : playing.wanted[side];
        if (std::abs(playing.now[side] - end) < 1e-4f) playing.now[side] = end;
    }
    return true;
}

void Mixer::AddStep() {
    std::swap(present, next);
    std::ranges::fill(next, 0.0f);
    std::erase_if(all, [&](Playing& playing) { return !Add(playing, next.data()); });
    // Low enough for this step and for the next one already, so that it needs no jump between them.
    constexpr float Recovery = Step / (RecoverySeconds * Samples::Rate);
    levelBefore = level;
    level = std::min({level + Recovery, Allowed(present), Allowed(next)});
    heard = 0;
}

void Mixer::Mix(int16_t* out, size_t count) {
    std::lock_guard lock(mutex);
    for (size_t i = 0; i < count; ++i, ++heard) {
        if (heard == Step) AddStep();
        float now = Lerp(levelBefore, level, static_cast<float>(heard) / Step);
        for (size_t side = 0; side < 2; ++side) {
            *out++ = static_cast<int16_t>(Clamp(now * present[2 * heard + side], -1, 1) * 32767);
        }
    }
}
