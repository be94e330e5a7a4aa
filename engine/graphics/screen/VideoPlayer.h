#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

// Plays a clip. There is no decoder, so a clip is silent and shows nothing, but it takes its time: what
// waits for its end goes on as it should.
class VideoPlayer : public Component {
public:
    float duration = 5;   // real seconds of the clip
    bool playsAtOnce = false;
    bool loops = false;

    Event<> Finished;   // at the end of a clip that does not loop

    void Play();   // from the start
    void Stop();
    bool IsPlaying() const { return playing; }
    float Moment() const { return moment; }   // seconds since the clip's start

    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void OnUpdate() override;

private:
    bool playing = false;
    float moment = 0;
};
