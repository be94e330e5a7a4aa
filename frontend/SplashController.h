#pragma once

#include "engine/Component.h"

class CanvasGroup;
class SoundSource;

// Begins the splash scene: the player's settings take effect before anything is seen or heard.
class SplashController : public Component {
public:
    Ref<CanvasGroup> healthGamePanel;   // advice on healthy playing; may be missing, as may the others
    Ref<SceneObject> publisherLogo;
    Ref<SoundSource> clipSound;   // follows the volume of the music

    void OnStart() override;
};
