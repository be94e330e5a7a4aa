/*
 * Hands what the mixer makes either to the SDL device, which pulls it through a callback on its
 * own thread, or to a WAV file, which grows with each Advance. The mixer exists only after a
 * successful Open or Record and until Close; without it, playing gives 0 and changes do nothing.
 */
#include "engine/sound/Speaker.h"

#include "engine/Log.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/WaveFile.h"

#include <SDL2/SDL.h>

#include <cmath>
#include <optional>

namespace Speaker {
namespace {

std::optional<Mixer> mixer;   // while anything can be heard
SDL_AudioDeviceID device = 0;

std::optional<WaveFile> recording;
double recorded = 0;   // seconds that are due
size_t written = 0;    // samples of each side

void Fill(void*, uint8_t* out, int bytes) {
    // Counted in pairs of left and right: 4096 bytes are 1024 of them.
    mixer->Mix(reinterpret_cast<int16_t*>(out), static_cast<size_t>(bytes) / (2 * sizeof(int16_t)));
}

SDL_AudioDeviceID OpenDevice() {
    SDL_AudioSpec wanted{};
    wanted.freq = Samples::Rate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = Fill;
    // Asked first, because some drivers complain at length when there is none.
    return SDL_GetNumAudioDevices(0) == 0 ? 0 : SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
}

}   // namespace

void Open() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        // Has to stand before the device runs, since Fill uses the mixer without asking whether it
        // is there.
        mixer.emplace();
        device = OpenDevice();
        if (device) return SDL_PauseAudioDevice(device, 0);
        mixer.reset();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Log::Info("there is no sound device: the game plays in silence");
}

bool Record(const std::string& path) {
    recording.emplace(path);
    if (recording->IsOpen()) {
        mixer.emplace();
    } else {
        recording.reset();
    }
    return IsOpen();
}

bool IsOpen() { return mixer.has_value(); }

void Close() {
    if (device) {
        SDL_CloseAudioDevice(device);   // waits for its thread
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    device = 0;
    recording.reset();
    recorded = 0;
    written = 0;
    // Only after the device is closed, when no callback can reach the mixer any more.
    mixer.reset();
}

void Advance(double seconds) {
    if (!recording) return;
    recorded += seconds;
    // Taken from the whole time, so that rounding never adds up: steps of 1/64 s are 689.0625
    // samples each, so seven of them give 689 and the eighth gives 690.
    size_t count = static_cast<size_t>(std::llround(recorded * Samples::Rate)) - written;
    std::vector<int16_t> samples(2 * count);
    mixer->Mix(samples.data(), count);
    recording->Add(samples);
    written += count;
}

int Play(std::shared_ptr<const Samples> samples, bool loop, float left, float right, double from) {
    return mixer ? mixer->Play(std::move(samples), loop, left, right, from) : 0;
}

void SetLoudness(int playing, float left, float right) {
    if (mixer) mixer->SetLoudness(playing, left, right);
}

void SetPaused(int playing, bool paused) {
    if (mixer) mixer->SetPaused(playing, paused);
}

void Stop(int playing) {
    if (mixer) mixer->Stop(playing);
}

}   // namespace Speaker
