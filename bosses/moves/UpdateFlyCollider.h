#pragma once

#include "engine/Component.h"

// Keeps its object where another one is: the hit box or the effect of a hammer that flies.
class UpdateFlyCollider : public Component {
public:
    void StartUpdate(Ref<SceneObject> followed) { target = followed; }   // until it is gone

    void OnLateUpdate() override;

private:
    Ref<SceneObject> target;
};
