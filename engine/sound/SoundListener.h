#pragma once

#include "engine/Component.h"

// The ears of the player: the one switched on last. Without any, the main camera has them.
class SoundListener : public Component {
public:
    // What it is on; absent when nobody hears.
    static Ref<SceneObject> Current();

    void OnEnable() override;
    void OnDisable() override;
};
