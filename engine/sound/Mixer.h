#pragma once

#include "engine/sound/Synth.h"

#include <memory>
#include <mutex>
#include <vector>

// Adds up what sounds at once. Loudness changes smoothly, so that nothing clicks, and what would be too loud
// together is held back for a moment instead of being cut off. May be used by several threads.
class Mixer {
public:
    static constexpr int Step = 128;   // samples that are mixed at once

    // Gives the playing's number, or 0 when too many sound already. Numbers of what is over do nothing.
    // It begins `from` seconds into the samples.
    int Play(std::shared_ptr<const Samples> samples, bool loop, float left, float right, double from = 0);
    void SetLoudness(int playing, float left, float right);   // 1 is that of the samples
    void SetPaused(int playing, bool paused);
    void Stop(int playing);

    // Writes stereo samples, left and right in turn. `count` is that of each side.
    void Mix(int16_t* out, size_t count);

private:
    struct Playing {
        int number = 0;
        std::shared_ptr<const Samples> samples;
        bool loop = false, isPaused = false, isStopped = false;
        size_t at = 0;
        float wanted[2] = {}, now[2] = {};
    };

    Playing* Find(int number);
    void AddStep();
    static bool Add(Playing& playing, float* out);

    std::mutex mutex;
    std::vector<Playing> all;
    int lastNumber = 0;

    // The step that is heard, and the next one: the mixer knows early what will be too loud.
    std::vector<float> present = std::vector<float>(2 * Step), next = present;
    size_t heard = Step;   // of the present one
    float level = 1;       // at the end of the present step
    float levelBefore = 1;
};
