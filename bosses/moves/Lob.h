#pragma once

#include "engine/Component.h"

// Throws something at a point, with a speed over the ground. At what is near it goes high and slowly, so that
// there is time to step aside.
void Lob(Ref<SceneObject> thing, const Vec3& target, float speed);

// On something that a boss throws: once its body is under way, a circle shows where it will come down. A bullet that lies
// there before it bursts has a red one until then.
class LandingMark : public Component {
public:
    float radius = 2;

    void OnEnable() override { isShown = isLying = false; }
    void OnLateUpdate() override;

private:
    void Show(const char* effect, const Vec3& place, float seconds) const;

    bool isShown = false, isLying = false;
};
