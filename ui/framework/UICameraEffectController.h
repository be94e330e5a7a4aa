#pragma once

#include "engine/Component.h"

// Overlays on everything: the flash when the player is hit, and the dark screen.
class UICameraEffectController : public Component {
public:
    void PlayerHitFlash();
    void FadeInDarkScreen(float time);
    void FadeOutDarkScreen(float time);
    void FadeInAndOutDarkScreen(float fadeInTime, float fadeOutTime, float darkLastTime);
};
