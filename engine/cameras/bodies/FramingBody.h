#pragma once

#include "engine/cameras/bodies/CameraBody.h"

class TargetGroup;

// Keeps the target at one place of the picture without turning: the game sets the camera's rotation.
// Of a target group it comes as near as it can while all members are in the picture.
class FramingBody : public CameraBody {
public:
    Vec3 offset{0};        // from the target, or each member of a group, to the point that is framed
    float distance = 15;   // of the camera from a single target
    float minDistance = 8, maxDistance = 60;   // from a group
    Vec2 screen{0.5f, 0.5f};                   // the place in the picture, from its lower left corner
    Vec2 fill{0.85f};                          // the part of the picture around it that a group may take up
    // The middle part of the picture that the group's first member never leaves, though others may do so for it.
    Vec2 hold{1};
    float rise = 1;   // how much of the members' height counts; less is calmer when they jump
    // The angle that the distance is worked out for. The camera's own may differ: a zoom then really
    // shows things larger.
    float fieldOfView = 40;

    void Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) override;

private:
    struct Shot {
        Vec2 shift{0};   // of the camera from the target, to its right and up
        float distance = 0;
    };
    Shot ShotOf(const TargetGroup& group, const Vec3& middle, const Quat& rotation,
                const Vec2& picture) const;

    Vec3 tracked{0};
    float reach = 0;
};
