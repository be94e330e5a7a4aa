#pragma once

#include "core/startup/SceneType.h"
#include "engine/Component.h"

// The on-screen controls, shown and hidden by counted requests.
class TouchControllerManager : public Component {
public:
    static inline Ref<TouchControllerManager> instance;

    // By scene: sets the scene's default and drops all requests. Otherwise one request more or less.
    void ShowTouchController(bool show, bool byScene);
    void ResetAllButtons(SceneType sceneType);
};
