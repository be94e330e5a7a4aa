#pragma once

#include "engine/cameras/bodies/CameraBody.h"

class TargetGroup;

// Keeps the target in the middle of the picture without turning: the game sets the camera's rotation.
// Of a target group it goes back until all members are in the picture.
class FramingBody : public CameraBody {
public:
    Vec3 offset{0};         // from the target to the point in the middle, in the world
    float distance = 15;    // of the camera from a single target
    float minDistance = 8, maxDistance = 60;   // from a group
    float fill = 0.85f;     // the part of the picture that a group may take up
    // The angle that the distance is worked out for. The camera's own may differ: a zoom then really
    // shows things larger.
    float fieldOfView = 40;

    void Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) override;

private:
    float DistanceFor(const TargetGroup& group, const Quat& rotation, float aspect) const;

    Vec3 tracked{0};
    float reach = 0;
};
