#pragma once

#include "engine/cameras/bodies/FollowBody.h"

// Looks over a fighter's shoulder, but never from among the stands: the nearer his back is to the fence, the more it looks
// over his head.
class ShoulderBody : public FollowBody {
public:
    void Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) override;
};
