#include "engine/cameras/bodies/FramingBody.h"

#include "engine/cameras/TargetGroup.h"

#include <algorithm>

REGISTER_COMPONENT(FramingBody) {
    Field("offset", &FramingBody::offset);
    Field("distance", &FramingBody::distance);
    Field("minDistance", &FramingBody::minDistance);
    Field("maxDistance", &FramingBody::maxDistance);
    Field("fill", &FramingBody::fill);
    Field("fieldOfView", &FramingBody::fieldOfView);
}

// A ball at (x, z) in the camera's space touches the side of the picture, whose half width is `slope` at
// distance 1, when |x| + radius · √(1 + slope²) = slope · (z + distance).
float FramingBody::DistanceFor(const TargetGroup& group, const Quat& rotation, float aspect) const {
    float height = std::tan(fieldOfView * DegToRad / 2) * fill;
    Vec2 slope{height * aspect, height};
    Vec2 spread{std::sqrt(1 + slope.x * slope.x), std::sqrt(1 + slope.y * slope.y)};
    Quat toCamera = glm::conjugate(rotation);
    float needed = 0;
    for (const GroupMember& member : group.members) {
        if (!member.target || member.weight <= 0) continue;
        Vec3 seen = toCamera * (member.target->Position() - tracked);
        for (int axis = 0; axis < 2; ++axis) {
            float side = std::abs(seen[axis]) + member.radius * spread[axis];
            needed = std::max(needed, side / slope[axis] - seen.z);
        }
    }
    return Clamp(needed, minDistance, maxDistance);
}

void FramingBody::Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) {
    if (!target) return;
    tracked = Approach(tracked, target->Position() + offset, view.rotation, frame);
    Ref<TargetGroup> group = target->Get<TargetGroup>();
    float wanted = group ? DistanceFor(*group, view.rotation, frame.aspect) : distance;
    reach += (wanted - reach) * Share(damping.z, frame);
    view.position = tracked - view.rotation * Forward * reach;
}
