#include "ui/framework/UICameraEffectController.h"

#include "engine/Timers.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"

REGISTER_COMPONENT(UICameraEffectController) {
    Field("PlayerHit", &UICameraEffectController::PlayerHit);
    Field("DarkScreen", &UICameraEffectController::DarkScreen);
    Operation("PlayerHitFlash", &UICameraEffectController::PlayerHitFlash);
    Operation("FadeInAndOutDarkScreen", &UICameraEffectController::FadeInAndOutDarkScreen);
}

void UICameraEffectController::PlayerHitFlash() {
    constexpr float seconds = 0.04f;   // each way, on scaled time
    Tween::Kill(PlayerHit);
    PlayerHit->alpha = 0;
    Tween::To(PlayerHit, &CanvasGroup::alpha, 1, seconds).Loops(2, Loop::ToAndFro);
}

void UICameraEffectController::FadeInDarkScreen(float time) { FadeDarkScreen(0, 1, time); }
void UICameraEffectController::FadeOutDarkScreen(float time) { FadeDarkScreen(1, 0, time); }

void UICameraEffectController::FadeDarkScreen(float from, float to, float time) {
    DarkScreen->alpha = time > 0 ? from : to;
    if (time > 0) Tween::To(DarkScreen, &CanvasGroup::alpha, to, time).RealTime();
}

void UICameraEffectController::FadeInAndOutDarkScreen(float fadeInTime, float fadeOutTime,
                                                      float darkLastTime) {
    FadeInDarkScreen(fadeInTime);
    Timers::AfterReal(
        fadeInTime + darkLastTime, [this, fadeOutTime] { FadeOutDarkScreen(fadeOutTime); }, this);
}
