#pragma once

#include "engine/Component.h"

// While this is on, the daylight fades, the show lamp picks out the winner, and a lamp of its own lights him
// from the front.
class VictoryLights : public Component {
public:
    float left = 0.5f;       // of the daylight
    float fadeTime = 1.5f;   // seconds
    Ref<SceneObject> frontLamp;

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;
};
