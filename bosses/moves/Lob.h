#pragma once

#include "engine/Component.h"

// Throws something at a point, with a speed over the ground. At what is near it goes high and slowly, so that
// there is time to step aside.
void Lob(Ref<SceneObject> thing, const Vec3& target, float speed);

// On something that a boss throws: once its body is under way, a circle shows where it will come down.
class LandingMark : public Component {
public:
    float radius = 2;

    void OnEnable() override { isShown = false; }
    void OnLateUpdate() override;

private:
    bool isShown = false;
};
