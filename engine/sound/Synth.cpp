#include "engine/sound/Synth.h"

#include "engine/Math.h"
#include "engine/Random.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Synth {
namespace {

constexpr float Rate = Samples::Rate;
constexpr float ClickLength = 0.006f;   // seconds
constexpr int ControlStep = 32;         // samples between new values of pitch, loudness and filters

// The sum of all tones. A loop takes what lies behind its end in again at its start.
struct Track {
    std::vector<float> left, right;
    bool loop = false;

    void Add(size_t at, float l, float r) {
        if (at >= left.size()) {
            if (!loop || left.empty()) return;
            at %= left.size();
        }
        left[at] += l;
        right[at] += r;
    }
};

// The value at `t` (0 to 1) of a list that is glided through.
float Glide(const std::vector<float>& list, float t) {
    if (list.empty()) return 0;
    float place = Clamp01(t) * static_cast<float>(list.size() - 1);
    size_t before = std::min(static_cast<size_t>(place), list.size() - 1);
    size_t after = std::min(before + 1, list.size() - 1);
    return Lerp(list[before], list[after], place - static_cast<float>(before));
}

// A filter with two poles that stays stable while its frequency moves.
class Filter {
public:
    enum class Kind { Low, High, Band };

    void Tune(float hertz, float resonance) {
        g = std::tan(Pi * Clamp(hertz, 20, Rate * 0.45f) / Rate);
        k = 1 / std::max(resonance, 0.05f);
        a = 1 / (1 + g * (g + k));
    }
    float Pass(float in, Kind kind) {
        float v3 = in - second;
        float band = a * (first + g * v3);
        float low = second + g * band;
        first = 2 * band - first;
        second = 2 * low - second;
        if (kind == Kind::Low) return low;
        return kind == Kind::Band ? k * band : in - k * band - low;
    }

private:
    float g = 0, k = 1, a = 1;
    float first = 0, second = 0;
};

// One wave at a changing pitch.
class Oscillator {
public:
    Oscillator(const SoundLayer& layer, RandomStream& random) : layer(layer), random(random) {
        phase = layer.unison > 1 ? random.Value() : 0;
    }

    float Next(float hertz) {
        float step = std::min(hertz / Rate, 0.49f);
        phase += step;
        if (phase >= 1) phase -= 1;
        switch (layer.wave) {
            case SoundWave::Noise: return random.Range(-1.0f, 1.0f);
            case SoundWave::Pluck: return Pluck(hertz);
            case SoundWave::Triangle: return 4 * std::abs(phase - 0.5f) - 1;
            case SoundWave::Saw: return 2 * phase - 1 - Corner(phase, step);
            case SoundWave::Square: {
                float half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
                return (phase < 0.5f ? 1.0f : -1.0f) + Corner(phase, step) - Corner(half, step);
            }
            case SoundWave::Sine: break;
        }
        if (layer.fm.size() < 2) return std::sin(TwoPi * phase);
        modulator += step * layer.fm[0];
        modulator -= std::floor(modulator);
        return std::sin(TwoPi * phase + layer.fm[1] * fade * std::sin(TwoPi * modulator));
    }

    float fade = 1;   // how bright a metal still rings

private:
    // Rounds off the jump of a wave, which would otherwise be heard as a whistle.
    static float Corner(float t, float step) {
        if (t < step) {
            t /= step;
            return t + t - t * t - 1;
        }
        if (t > 1 - step) {
            t = (t - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }

    // A string: noise that runs round and loses its sharpness. It runs a little slower than the samples, so
    // that its length can be a whole number and its pitch right.
    float Pluck(float hertz) {
        if (string.empty()) {
            string.resize(static_cast<size_t>(std::max(2.0f, Rate / std::max(hertz, 20.0f) + 0.5f)));
            // Without a mean value, which would never die away.
            for (float& value : string) value = random.Range(-1.0f, 1.0f);
            float mean =
                std::accumulate(string.begin(), string.end(), 0.0f) / static_cast<float>(string.size());
            for (float& value : string) value -= mean;
        }
        // The mean with the next value comes half a sample early.
        due += (static_cast<float>(string.size()) - 0.5f) * hertz / Rate;
        for (; due >= 1; due -= 1) {
            before = string[at];
            size_t next = (at + 1) % string.size();
            string[at] = 0.498f * (before + string[next]);
            at = next;
        }
        return Lerp(before, string[at], due);
    }

    const SoundLayer& layer;
    RandomStream& random;
    float phase = 0, modulator = 0;
    std::vector<float> string;
    size_t at = 0;
    float before = 0, due = 1;   // the string's last value, and how far it is on the way to the next
};

float Loudness(const SoundLayer& layer, float t, float length) {
    float value = 1;
    if (t < layer.attack) {
        value = t / layer.attack;
    } else if (layer.decay > 0) {
        // Down to a hundredth of the way within the decay.
        value = layer.sustain + (1 - layer.sustain) * std::exp(-4.6f * (t - layer.attack) / layer.decay);
    }
    if (t <= length) return value;
    float left = 1 - (t - length) / std::max(layer.release, 0.001f);
    return left <= 0 ? 0 : value * left * left;
}

float Semitones(float count) { return std::exp2(count / 12); }

void AddTone(const SoundLayer& layer, const Tone& tone, Track& track, RandomStream& random) {
    auto length = static_cast<float>(tone.length);
    float whole = length + layer.release;
    auto first = static_cast<size_t>(tone.start * Rate);
    auto count = static_cast<size_t>(whole * Rate);
    std::vector<Oscillator> copies;
    for (int i = 0; i < std::max(layer.unison, 1); ++i) copies.emplace_back(layer, random);
    Filter low, high;
    std::vector<Filter> bands(layer.bands.size());
    for (size_t i = 0; i < bands.size(); ++i) bands[i].Tune(layer.bands[i] * Semitones(tone.shift), 8);

    float right = std::sqrt((1 + tone.pan) / 2), left = std::sqrt((1 - tone.pan) / 2);
    float hertz = 0, loudness = 0, nextLoudness = 0;
    for (size_t i = 0; i < count; ++i) {
        float t = static_cast<float>(i) / Rate;
        if (i % ControlStep == 0) {
            float bend = tone.shift;
            if (layer.vibrato.size() == 2) bend += layer.vibrato[0] * std::sin(TwoPi * layer.vibrato[1] * t);
            hertz = (tone.hertz > 0 ? tone.hertz : Glide(layer.pitch, t / length)) * Semitones(bend);
            auto at = [&](float time) {
                float value = Loudness(layer, time, length) * layer.gain * tone.gain;
                if (layer.tremolo.size() < 2) return value;
                return value *
                       (1 - layer.tremolo[0] * (0.5f + 0.5f * std::sin(TwoPi * layer.tremolo[1] * time)));
            };
            loudness = at(t);
            nextLoudness = at(t + ControlStep / Rate);
            if (!layer.low.empty()) low.Tune(Glide(layer.low, t / whole), layer.resonance);
            if (!layer.high.empty()) high.Tune(Glide(layer.high, t / whole), layer.resonance);
            for (Oscillator& copy : copies) copy.fade = Loudness(layer, t, length);
        }
        float value = 0;
        for (size_t copy = 0; copy < copies.size(); ++copy) {
            float off = static_cast<float>(copy) - static_cast<float>(copies.size() - 1) / 2;
            value +=
                copies[copy].Next(copies.size() > 1 ? hertz * (1 + 0.0578f * layer.detune * off) : hertz);
        }
        if (!bands.empty()) {
            float sum = 0;
            for (Filter& band : bands) sum += band.Pass(value, Filter::Kind::Band);
            value = sum;
        }
        if (!layer.low.empty()) value = low.Pass(value, Filter::Kind::Low);
        if (!layer.high.empty()) value = high.Pass(value, Filter::Kind::High);
        if (layer.drive > 0) value = std::tanh(value * (1 + layer.drive));
        if (layer.click > 0 && t < ClickLength)
            value += layer.click * random.Range(-1.0f, 1.0f) * (1 - t / ClickLength);
        value *= Lerp(loudness, nextLoudness, static_cast<float>(i % ControlStep) / ControlStep);
        track.Add(first + i, value * left, value * right);
    }
}

// The walls of a room: echoes that come back denser and duller.
void AddRoom(std::vector<float>& track, float amount, size_t offset, bool loop) {
    constexpr size_t delays[] = {1557, 1617, 1491, 1422};
    std::vector<float> echoes[4];
    float dull[4] = {};
    size_t at[4] = {};
    for (int i = 0; i < 4; ++i) echoes[i].resize(delays[i] + offset);
    std::vector<float> wet(track.size());
    // A loop has been in the room before it is first heard.
    for (int pass = loop ? 0 : 1; pass < 2; ++pass) {
        for (size_t n = 0; n < track.size(); ++n) {
            wet[n] = 0;
            for (int i = 0; i < 4; ++i) {
                float& echo = echoes[i][at[i]];
                wet[n] += echo;
                dull[i] = 0.7f * echo + 0.3f * dull[i];
                echo = track[n] + 0.8f * dull[i];
                at[i] = (at[i] + 1) % echoes[i].size();
            }
        }
    }
    for (size_t n = 0; n < track.size(); ++n) track[n] += 0.25f * amount * wet[n];
}

// A tone that is cut off would click.
void FadeEnd(Track& track) {
    size_t count = std::min<size_t>(Samples::Rate / 200, track.left.size());
    for (size_t i = 0; i < count; ++i) {
        float factor = static_cast<float>(i) / static_cast<float>(count);
        track.left[track.left.size() - 1 - i] *= factor;
        track.right[track.right.size() - 1 - i] *= factor;
    }
}

// How loud the loudest twentieth of a second is. Low tones count less: the ear hardly hears them, and a
// phone's speaker hardly plays them.
float Loudest(const Track& track) {
    constexpr size_t window = Samples::Rate / 20;
    constexpr float keep = 0.979f;   // of a high-pass at 150 Hz
    std::vector<double> energies;
    double energy = 0, loudest = 0;
    float left = 0, right = 0;
    for (size_t i = 0; i < track.left.size(); ++i) {
        left = keep * (left + track.left[i] - (i ? track.left[i - 1] : 0));
        right = keep * (right + track.right[i] - (i ? track.right[i - 1] : 0));
        energies.push_back(left * left + right * right);
        energy += energies[i];
        if (i >= window) energy -= energies[i - window];
        loudest = std::max(loudest, energy);
    }
    return static_cast<float>(std::sqrt(loudest / (2 * window)));
}

void Level(Track& track) {
    constexpr float wanted = 0.2f, highest = 0.95f;
    float peak = 0;
    for (auto* side : {&track.left, &track.right}) {
        for (float value : *side) peak = std::max(peak, std::abs(value));
    }
    if (peak <= 0) return;
    float factor = std::min(wanted / std::max(Loudest(track), 1e-6f), highest / peak);
    for (auto* side : {&track.left, &track.right}) {
        for (float& value : *side) value *= factor;
    }
}

void AddSpeech(const SoundScore& score, Track& track) {
    std::vector<float> speech = Speech::Say(score.words, score.voice, Samples::Rate);
    for (size_t i = 0; i < std::min(speech.size(), track.left.size()); ++i) {
        track.left[i] += speech[i];
        track.right[i] += speech[i];
    }
}

}   // namespace

Samples Render(const SoundScore& score) {
    Track track;
    track.loop = score.loop;
    track.left.resize(static_cast<size_t>(score.length * Rate));
    track.right = track.left;
    RandomStream random(7);
    for (const SoundScore::Part& part : score.parts) {
        for (const Tone& tone : part.tones) AddTone(part.layer, tone, track, random);
    }
    if (!score.words.empty()) AddSpeech(score, track);
    if (score.room > 0) {
        AddRoom(track.left, score.room, 0, score.loop);
        AddRoom(track.right, score.room, 23, score.loop);
    }
    if (!score.loop) FadeEnd(track);
    Level(track);
    Samples samples;
    samples.values.reserve(track.left.size() * 2);
    for (size_t i = 0; i < track.left.size(); ++i) {
        samples.values.push_back(static_cast<int16_t>(track.left[i] * 32767));
        samples.values.push_back(static_cast<int16_t>(track.right[i] * 32767));
    }
    return samples;
}

}   // namespace Synth
