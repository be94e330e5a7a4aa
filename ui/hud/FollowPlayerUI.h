#pragma once

#include "engine/Component.h"

// Keeps an element of the UI where the main camera sees the player.
class FollowPlayerUI : public Component {
public:
    Ref<SceneObject> player;

    void OnLateUpdate() override;
};
