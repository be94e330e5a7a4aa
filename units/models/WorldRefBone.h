#pragma once

#include "engine/Component.h"

// A free place that follows the player on the camera's side and looks at the player.
class WorldRefBone : public Component {
public:
    Vec3 Offset{0};   // along the camera's right, up and away from it
    Vec3 LookAtOffsetWithPlayerForward{0, 1, 0};
    bool LookAtOffsetAffectCameraPos = true;

    void OnStart() override;
    void OnUpdate() override;

private:
    Ref<SceneObject> player;
};
