#include "units/actions/behaviours/PlaySound.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/sound/Sound.h"

REGISTER_RECORD(PlaySound) {
    Field("sound", &PlaySound::audioID);
    Field("stopsOnExit", &PlaySound::stopWhenExit);
    Field("at", &PlaySound::at);
}

void PlaySound::Post() { m_PlayingId = Sound::Post(audioID, animator->object); }

void PlaySound::OnEnter(const StateInfo& state) {
    next = 0;
    at.empty() ? Post() : OnUpdate(state);
}

void PlaySound::OnUpdate(const StateInfo& state) {
    if (at.empty()) return;
    auto moment = [&] { return static_cast<float>(next / at.size()) + at[next % at.size()]; };
    // The time of a state that has come to its end goes on.
    bool loops = state.state->clip.loops;
    for (; (loops || next < at.size()) && state.time >= moment(); ++next) Post();
}

void PlaySound::OnExit(const StateInfo&) {
    constexpr float FadeMilliseconds = 250;
    if (stopWhenExit) Sound::Stop(m_PlayingId, FadeMilliseconds);
}
