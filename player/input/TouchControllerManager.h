#pragma once

#include "core/startup/SceneType.h"
#include "engine/Component.h"
#include "engine/input/Input.h"

class MicroblogPrepostButton;

// The on-screen controls, shown and hidden by counted requests. They are the first child, and show only to
// players who use the touch screen.
class TouchControllerManager : public Component {
public:
    static inline Ref<TouchControllerManager> instance;

    // By scene: sets the scene's default, and showing drops all requests. Otherwise one request more or less,
    // which a scene without controls ignores.
    void ShowTouchController(bool show, bool byScene);
    void ResetAllButtons(SceneType sceneType);
    // Gives the button; absent when the controls have none.
    Ref<MicroblogPrepostButton> ShowMicroblogPrepostButton(bool show);

    void OnCreate() override;

private:
    void Refresh();
    void OnControllerChanged(Input::Controller) { Refresh(); }

    bool isShownByScene = false;
    int hideRequests = 0;   // below 0 when more was shown than hidden
};
