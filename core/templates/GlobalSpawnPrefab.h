#pragma once

#include "engine/Component.h"

// Puts a copy of a template in its own place and goes.
class GlobalSpawnPrefab : public Component {
public:
    Ref<SceneObject> Prefab;

    void OnCreate() override;
};
