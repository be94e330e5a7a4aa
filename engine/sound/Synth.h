#pragma once

#include "engine/sound/SoundScore.h"

#include <cstdint>
#include <vector>

// Stereo samples of a whole sound, left and right in turn.
struct Samples {
    static constexpr int Rate = 44100;
    std::vector<int16_t> values;
};

namespace Synth {

// All sounds come out equally loud. May run on any thread.
Samples Render(const SoundScore& score);

}   // namespace Synth
