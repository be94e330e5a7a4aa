#pragma once

#include "engine/Component.h"

// A lamp that turns onto somebody and follows. It is off until then.
class SpotlightController : public Component {
public:
    void LookAtPositionSmoothly(Ref<SceneObject> target);   // absent: it goes out

    void OnLateUpdate() override;

private:
    Ref<SceneObject> lookAtTarget;
};
