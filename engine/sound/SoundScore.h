#pragma once

#include "engine/sound/SoundData.h"

// One tone of a sound.
struct Tone {
    double start = 0;    // seconds
    double length = 0;   // without its release
    float hertz = 0;     // 0: the pitch of the layer
    float shift = 0;     // semitones
    float gain = 1;
    float pan = 0;
};

// All that has to be known to make a sound: its layers, and when which of their tones begin and end.
struct SoundScore {
    struct Part {
        SoundLayer layer;
        std::vector<Tone> tones;
    };
    std::vector<Part> parts;
    double length = 0;   // seconds until everything has died away; of a loop, until it begins again
    bool loop = false;
    float room = 0;
    std::string words;   // spoken beside the tones
    SpeechVoice voice;

    explicit SoundScore(const SoundEvent& event, int variant = 0);
};
