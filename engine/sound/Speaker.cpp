#include "engine/sound/Speaker.h"

#include "engine/Log.h"
#include "engine/Math.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

namespace Speaker {
namespace {

constexpr int ChannelCount = 48;
constexpr int StopMilliseconds = 10;   // a wave that is cut off clicks

bool isOpen = false;
Mix_Chunk chunks[ChannelCount];

uint8_t ToLevel(float loudness) { return static_cast<uint8_t>(Clamp01(loudness) * 255); }

}   // namespace

void Open() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        // Asked first, because some drivers complain at length when there is none.
        isOpen = SDL_GetNumAudioDevices(0) != 0 &&
                 Mix_OpenAudioDevice(Samples::Rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
        if (!isOpen) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    if (isOpen) {
        Mix_AllocateChannels(ChannelCount);
    } else {
        Log::Info("there is no sound device: the game plays in silence");
    }
}

bool IsOpen() { return isOpen; }

void Close() {
    if (!isOpen) return;
    isOpen = false;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

int Play(const Samples& samples, bool loop, float left, float right) {
    if (!isOpen) return -1;
    int channel = Mix_GroupAvailable(-1);
    if (channel < 0) return -1;
    Mix_Chunk& chunk = chunks[channel];
    chunk.allocated = 0;   // the samples stay ours
    chunk.abuf = const_cast<uint8_t*>(reinterpret_cast<const uint8_t*>(samples.values.data()));
    chunk.alen = static_cast<uint32_t>(samples.values.size() * sizeof(int16_t));
    chunk.volume = MIX_MAX_VOLUME;
    Mix_Volume(channel, MIX_MAX_VOLUME);
    SetLoudness(channel, left, right);
    return Mix_PlayChannel(channel, &chunk, loop ? -1 : 0);
}

void SetLoudness(int channel, float left, float right) {
    if (isOpen && channel >= 0) Mix_SetPanning(channel, ToLevel(left), ToLevel(right));
}

void SetPaused(int channel, bool paused) {
    if (!isOpen || channel < 0) return;
    if (paused) {
        Mix_Pause(channel);
    } else {
        Mix_Resume(channel);
    }
}

void Stop(int channel) {
    if (!isOpen || channel < 0) return;
    if (Mix_Paused(channel)) {
        Mix_HaltChannel(channel);
    } else {
        Mix_FadeOutChannel(channel, StopMilliseconds);
    }
}

}   // namespace Speaker
