/*
 * Counts unscaled time from Play up to the duration, then starts over or stops and raises
 * Finished.
 */
#include "engine/graphics/screen/VideoPlayer.h"

REGISTER_COMPONENT(VideoPlayer) {
    Field("duration", &VideoPlayer::duration);
    Field("playsAtOnce", &VideoPlayer::playsAtOnce);
    Field("loops", &VideoPlayer::loops);
    Operation("Play", &VideoPlayer::Play);
    Operation("Stop", &VideoPlayer::Stop);
}

void VideoPlayer::OnEnable() {
    if (playsAtOnce) Play();
}

void VideoPlayer::Play() {
    playing = true;
    moment = 0;
}

void VideoPlayer::Stop() { playing = false; }

void VideoPlayer::OnUpdate() {
    if (!playing) return;
    moment += Time::UnscaledDelta();
    if (!Time::HasCome(moment, duration)) return;
    if (loops) {
        moment = 0;
        return;
    }
    // The state is settled before Finished, so that a listener can call Play again without it
    // being undone.
    moment = duration;
    playing = false;
    Finished();
}
