#pragma once

#include "engine/Component.h"

class CanvasGroup;

// Overlays on everything: the flash when the player is hit, and the dark screen.
class UICameraEffectController : public Component {
public:
    Ref<CanvasGroup> PlayerHit, DarkScreen;

    void PlayerHitFlash();
    // On real time; 0 is at once.
    void FadeInDarkScreen(float time);
    void FadeOutDarkScreen(float time);
    void FadeInAndOutDarkScreen(float fadeInTime, float fadeOutTime, float darkLastTime);

private:
    void FadeDarkScreen(float from, float to, float time);
};
