#pragma once

#include "engine/Component.h"

// Keeps its object where another one is: the hit box or the effect of a hammer that flies, or of a landing.
class UpdateFlyCollider : public Component {
public:
    void StartUpdate(Ref<SceneObject> followed);   // until it is gone

    void OnLateUpdate() override { GoThere(); }

private:
    Routine Follow();
    void GoThere();

    Ref<SceneObject> target;
};
