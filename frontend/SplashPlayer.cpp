/*
 * Plays one splash clip and hands over to the next clip or, after the last, to a scene. A timer
 * and a key press both lead to OnEnded, which fades out and then calls MakeWay.
 */
#include "frontend/SplashPlayer.h"

#include "core/startup/SceneSwitchManager.h"
#include "engine/timelines/Timeline.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(SplashPlayer) {
    Field("duration", &SplashPlayer::duration);
    Field("autoDuration", &SplashPlayer::autoDuration);
    Field("skipableTiming", &SplashPlayer::skipableTiming);
    Field("nextPlayer", &SplashPlayer::nextPlayer);
    Field("nextScene", &SplashPlayer::nextScene);
}

static constexpr float FadeTime = 0.5f;

void SplashPlayer::OnCreate() {
    canvasGroup = object->GetOrAdd<CanvasGroup>();
    canvasGroup->alpha = 0;
    film = object->GetBelow<Timeline>();
    float length = film && autoDuration ? film->Duration() : duration;
    if (film) film->Play();
    Tween::To(canvasGroup, &CanvasGroup::alpha, 1, FadeTime);

    // The fade-in counts towards this time but the fade-out does not: a length of 2 takes about
    // 2.5 seconds in all.
    endAction = Timers::AfterReal(
        length, [this] { OnEnded(); }, this);
    isSkipable = skipableTiming <= 0;
    if (isSkipable) return;
    skipableAction = Timers::AfterReal(
        skipableTiming, [this] { isSkipable = true; }, this);
}

void SplashPlayer::OnUpdate() {
    if (isSkipable && PlayerInputManager::AnyKeyDown()) OnEnded();
}

void SplashPlayer::OnEnded() {
    // The timer and a key can both arrive here, so only the first call counts.
    if (hasEnded) return;
    hasEnded = true;
    isSkipable = false;
    Timers::Cancel(endAction);
    Timers::Cancel(skipableAction);
    Tween::Kill(canvasGroup);
    Tween::To(canvasGroup, &CanvasGroup::alpha, 0, FadeTime).OnComplete([self = Ref(this)] {
        if (self) self->MakeWay();
    });
}

void SplashPlayer::MakeWay() {
    if (film) film->Pause();
    object->SetActive(false);
    // A next clip takes precedence, and nextScene is then ignored.
    if (nextPlayer) {
        nextPlayer->object->SetActive(true);
    } else if (!nextScene.empty()) {
        SceneSwitchManager::LoadScene(nextScene);
    }
}
