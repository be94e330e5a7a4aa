#pragma once

#include "engine/Component.h"
#include "engine/cameras/CameraView.h"

// Says where the virtual camera on the same object stands while it follows something.
class CameraBody : public Component {
public:
    // Seconds until nearly all (99 %) of a sudden move of the target is made up for: to the sides, in
    // height, in depth. 0 follows at once.
    Vec3 damping{1, 1, 1};

    // `target` may be none.
    virtual void Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) = 0;

protected:
    // From `from` on the way to `to`, damped along the given axes.
    Vec3 Approach(const Vec3& from, const Vec3& to, const Quat& axes, const CameraFrame& frame) const;
    // The part of a way that is made in this frame.
    static float Share(float damping, const CameraFrame& frame);
};
