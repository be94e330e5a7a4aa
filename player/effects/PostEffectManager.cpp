#include "player/effects/PostEffectManager.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/screen/PostEffects.h"
#include "engine/tween/Tween.h"

static constexpr float Grey = -100, FullColor = 0;   // saturation
static constexpr const char* FadeOutId = "FadeOutBulletTime";
static constexpr const char* SaturationId = "Saturation";

static Ref<PostEffects> CheckPostProcessComponent() {
    return Camera::Main() ? PostEffects::CurrentIfAny() : nullptr;
}

// Leaves it to the scene whether the effect is on.
static Tween Fade(Ref<PostEffects> volume, ScreenEffect PostEffects::*effect, float value, float duration) {
    auto set = [volume, effect](float now) { ((*volume).*effect).value = now; };
    return Tween::Value(((*volume).*effect).value, value, duration, set).Target(volume);
}

// Ends whatever changes it now: who falls again while the picture still flashes stays grey.
static Tween FadeSaturation(Ref<PostEffects> volume, float value, float duration) {
    Tween::Kill(SaturationId);
    return Fade(volume, &PostEffects::saturation, value, duration).Id(SaturationId);
}

void PostEffectManager::SetGrayscaleEnabled(bool enabled) {
    Tween::Kill(SaturationId);
    if (Ref<PostEffects> volume = CheckPostProcessComponent())
        volume->saturation.value = enabled ? Grey : FullColor;
}

void PostEffectManager::SetTimePause(bool enabled, float duration) {
    Ref<PostEffects> volume = CheckPostProcessComponent();
    if (volume) FadeSaturation(volume, enabled ? Grey : FullColor, duration);
}

void PostEffectManager::SetPlayerRevive() {
    Ref<PostEffects> volume = CheckPostProcessComponent();
    if (!volume) return;
    volume->saturation.value = Grey;
    FadeSaturation(volume, FullColor, 0.5f).Loops(11, Loop::ToAndFro);   // odd: ends in colour
}

void PostEffectManager::SetBlurEnabled(bool) {}

void PostEffectManager::FadeInBulletTime(float duration) {
    Ref<PostEffects> volume = CheckPostProcessComponent();
    if (!volume) return;
    volume->chromaticShift = {true, 0};
    Tween::Kill(FadeOutId);   // it would switch the effect off
    Fade(volume, &PostEffects::chromaticShift, 1, duration);
}

void PostEffectManager::FadeOutBulletTime(float duration) {
    Ref<PostEffects> volume = CheckPostProcessComponent();
    if (!volume) return;
    Fade(volume, &PostEffects::chromaticShift, 0, duration).Id(FadeOutId).OnComplete([volume] {
        volume->chromaticShift.active = false;
    });
}

void PostEffectManager::FadeInVignette(float duration, float intensity) {
    Ref<PostEffects> volume = CheckPostProcessComponent();
    if (!volume) return;
    volume->vignette.active = true;
    Fade(volume, &PostEffects::vignette, intensity, duration);
}

void PostEffectManager::FadeOutVignette(float duration) {
    Ref<PostEffects> volume = CheckPostProcessComponent();
    if (!volume) return;
    Fade(volume, &PostEffects::vignette, 0, duration).OnComplete([volume] {
        volume->vignette.active = false;
    });
}
