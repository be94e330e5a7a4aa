/*
 * Ties one playing sound to its object: the number that Sound::Post gives is kept, and later calls
 * for loudness, stopping and asking go through it.
 */
#include "engine/sound/SoundSource.h"

#include "engine/sound/Sound.h"

REGISTER_COMPONENT(SoundSource) {
    Field("event", &SoundSource::event);
    Field("playsOnStart", &SoundSource::playsOnStart);
    Property("volume", &SoundSource::Volume, &SoundSource::SetVolume);
    Operation("Play", &SoundSource::Play);
    Operation("Stop", &SoundSource::Stop);
}

void SoundSource::Play() {
    // Otherwise the number of the earlier playing would be overwritten, and it could no longer be
    // stopped from here.
    Stop();
    playing = Sound::Post(event, object);
    Sound::SetLoudness(playing, volume);
}

void SoundSource::Stop(float fadeMilliseconds) { Sound::Stop(playing, fadeMilliseconds); }
bool SoundSource::IsPlaying() const { return Sound::IsPlaying(playing); }

void SoundSource::SetVolume(float value) {
    volume = Clamp01(value);
    Sound::SetLoudness(playing, volume);
}

void SoundSource::OnStart() {
    if (playsOnStart) Play();
}

void SoundSource::OnDestroy() { Stop(); }
