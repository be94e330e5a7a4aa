#pragma once

#include "engine/cameras/bodies/CameraBody.h"

// Keeps a fixed offset from the target.
class FollowBody : public CameraBody {
public:
    // Which way the offset points: as the world lies, as the target heads, or as it leans as well.
    enum class Axes { World, Heading, Target };

    Vec3 offset{0, 3, -6};   // right, up and forward
    Axes axes = Axes::Heading;
    float turnDamping = 0;   // seconds, as the damping, when the target turns

    void Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) override;

private:
    Vec3 tracked{0};
    Quat turned = NoRotation;
};
