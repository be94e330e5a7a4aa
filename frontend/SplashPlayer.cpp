#include "frontend/SplashPlayer.h"

#include "core/startup/SceneSwitchManager.h"
#include "engine/Timers.h"

REGISTER_COMPONENT(SplashPlayer) {
    Field("duration", &SplashPlayer::duration);
    Field("nextScene", &SplashPlayer::nextScene);
}

void SplashPlayer::OnCreate() {
    Timers::AfterReal(duration, [this] { OnEnded(); }, this);
}

void SplashPlayer::OnEnded() { SceneSwitchManager::LoadScene(nextScene); }
