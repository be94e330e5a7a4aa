#pragma once

#include "engine/cameras/CandidateCamera.h"

// A plain virtual camera: the main camera goes to its object's pose while it wins.
//
// With a target to follow, a body on the same object (FollowBody, FramingBody, OrbitBody) says how;
// without a body it sits on the target itself. With a target to look at it turns there. Otherwise it
// stays as its object is placed, moved or parented.
class VirtualCamera : public CandidateCamera {
public:
    float fieldOfView = 40;       // degrees from bottom to top
    float orthographicSize = 5;   // for an orthographic main camera
    Ref<SceneObject> follow;
    Ref<SceneObject> lookAt;

protected:
    bool Competes() const override;
    CameraView Move(const CameraFrame& frame) override;
};
