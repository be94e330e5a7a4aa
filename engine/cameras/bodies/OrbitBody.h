#pragma once

#include "engine/cameras/bodies/CameraBody.h"

// Circles about the target and looks at it; the player turns it.
class OrbitBody : public CameraBody {
public:
    float radius = 6;
    float height = 2;
    float heading = 0;   // degrees; at 0 the camera looks along +z
    float speed = 180;   // degrees a second at full input
    float input = 0;     // -1 to 1, written by the game, holds until changed
    bool inverted = false;

    void Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) override;

private:
    Vec3 tracked{0};
};
