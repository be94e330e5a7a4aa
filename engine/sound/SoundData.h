// How sounds are described in assets/sounds. There are no recordings: each sound is made from a few layers
// of tones and noise when it is first heard.
#pragma once

#include "engine/sound/Speech.h"

#include <map>
#include <string>
#include <vector>

enum class SoundWave { Sine, Triangle, Saw, Square, Noise, Pluck };   // the last is a string

// One voice of a sound. Lists of two or more numbers glide from one to the next while a tone lasts.
struct SoundLayer {
    SoundWave wave = SoundWave::Sine;
    float gain = 1;
    float pan = 0;                      // -1 is left
    float start = 0;                    // seconds
    float length = 0.1f;                // seconds until a tone is released
    std::vector<float> pitch = {440};   // Hz

    // A melody in beats of the sound's tempo: "C4 E4:2 - (G3+B3 D4)*4". After a colon stands how many beats
    // a note lasts, - is a rest, + joins a chord, x plays `pitch`, and ! makes a note loud.
    std::string notes;
    float beat = 1;   // of a note without its own length

    // The loudness of a tone: rises for `attack` seconds, falls to `sustain` within `decay`, and dies away
    // in `release`. Without a decay it stays.
    float attack = 0.003f, decay = 0, sustain = 0, release = 0.03f;

    std::vector<float> low, high;   // Hz: what lies above, and below, is filtered out
    std::vector<float> bands;       // Hz: only these parts are left, as in the vowels of a voice
    float resonance = 0.7f;
    std::vector<float> fm;        // how many times the pitch, how strongly: metal and bells
    std::vector<float> vibrato;   // semitones, Hz
    std::vector<float> tremolo;   // part of the loudness, Hz
    float drive = 0;              // distortion
    float click = 0;              // how loud the stick is that begins a tone, for drums on small speakers
    int unison = 1;               // slightly different copies at once, `detune` semitones apart
    float detune = 0.1f;

    // A crowd: the layer so many times at random moments within `over` seconds, its pitch off by up to
    // `spread` semitones, from all sides.
    int times = 1;
    float over = 0;
    float spread = 0;
};

// What can be posted by name.
struct SoundEvent {
    std::string volume = "SFX";   // the setting that it obeys, beside "Main"
    float gain = 1;    // sounds come out equally loud; this says how much louder or quieter this one is
    float range = 0;   // units from where it can't be heard any more; 0 is everywhere
    bool loop = false;
    float length = 0;    // seconds; 0 lasts until the last tone has died away
    float tempo = 120;   // beats a minute
    float room = 0;      // how much it echoes from walls, up to 1
    float tune = 0;      // of music: the beat at which its tune begins
    int variants = 1;    // so that swords don't always ring alike
    std::vector<SoundLayer> layers;

    // Spoken, one of these each time and all in turn.
    std::vector<std::string> words;
    SpeechVoice voice;

    std::string like;   // has the layers of another event,
    float shift = 0;    // this many semitones higher

    // Plays another event, chosen by the value of a state: that with the longest name with which the value
    // begins. It changes with the state.
    std::string state;
    std::map<std::string, std::string> choices;

    std::string control;   // "pause" or "resume": what all sounds do that play at that moment
};

namespace SoundData {

// The events of a file below assets/sounds. False when there is none.
bool Load(const std::string& path);
// An event that is made while the game runs. One of that name that is there already stays.
void Add(const std::string& name, SoundEvent event);
void Clear();
// Absent when there is none of that name. One that ends in * stands for all names that begin like it.
const SoundEvent* Find(const std::string& name);
std::vector<std::string> Names();
// The event whose layers it plays.
const SoundEvent& Source(const SoundEvent& event);

}   // namespace SoundData
