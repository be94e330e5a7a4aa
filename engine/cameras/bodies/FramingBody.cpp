#include "engine/cameras/bodies/FramingBody.h"

#include "engine/cameras/TargetGroup.h"

#include <algorithm>

REGISTER_COMPONENT(FramingBody) {
    Field("offset", &FramingBody::offset);
    Field("distance", &FramingBody::distance);
    Field("minDistance", &FramingBody::minDistance);
    Field("maxDistance", &FramingBody::maxDistance);
    Field("screen", &FramingBody::screen);
    Field("fill", &FramingBody::fill);
    Field("hold", &FramingBody::hold);
    Field("rise", &FramingBody::rise);
    Field("fieldOfView", &FramingBody::fieldOfView);
}

// The frame has a right and an upper border, a left and a lower one; `slope` is how far from the middle of
// the picture one is at distance 1. A ball at (x, z) in the camera's space is inside the right border while
// x - shift + radius · √(1 + slope²) <= slope · (z + distance), and likewise for the others.
FramingBody::Shot FramingBody::ShotOf(const TargetGroup& group, const Vec3& middle, const Quat& rotation,
                                      const Vec2& picture) const {
    constexpr float nothing = -1e6f;
    Vec2 center = screen * 2.0f - 1.0f;
    Vec2 slopes[] = {picture * (fill + center), picture * (fill - center)};
    Vec2 needed[] = {Vec2(nothing), Vec2(nothing)};
    Quat toCamera = glm::conjugate(rotation);
    for (const GroupMember& member : group.members) {
        if (!member.target || member.weight <= 0) continue;
        Vec3 place = member.target->Position() * Vec3(1, rise, 1) + offset;
        Vec3 seen = toCamera * (place - middle);
        for (int axis : {0, 1}) {
            for (int side : {0, 1}) {
                float slope = slopes[side][axis];
                float outward = side == 0 ? seen[axis] : -seen[axis];
                float room = outward + member.radius * std::sqrt(1 + slope * slope) - slope * seen.z;
                needed[side][axis] = std::max(needed[side][axis], room);
            }
        }
    }
    Shot shot;
    Vec2 distances = (needed[0] + needed[1]) / (slopes[0] + slopes[1]);
    shot.distance = Clamp(std::max(distances.x, distances.y), minDistance, maxDistance);
    // What room is left over is the same on both sides.
    shot.shift = (needed[0] - needed[1] - (slopes[0] - slopes[1]) * shot.distance) / 2.0f;
    if (!group.members.empty() && group.members[0].target) {
        Vec3 seen = toCamera * (group.members[0].target->Position() + Up - middle);
        Vec2 free = hold * picture * std::max(seen.z + shot.distance, 0.0f);
        shot.shift = glm::clamp(shot.shift, Vec2(seen) - free, Vec2(seen) + free);
    }
    return shot;
}

void FramingBody::Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) {
    if (!target) return;
    float height = std::tan(fieldOfView * DegToRad / 2);
    Vec2 picture{height * frame.aspect, height};   // half of it at distance 1
    Vec3 middle = target->Position() + offset;
    Ref<TargetGroup> group = target->Get<TargetGroup>();
    Shot shot = group ? ShotOf(*group, middle, view.rotation, picture)
                      : Shot{picture * (1.0f - screen * 2.0f) * distance, distance};
    tracked = Approach(tracked, middle + view.rotation * Vec3(shot.shift, 0), view.rotation, frame);
    reach += (shot.distance - reach) * Share(damping.z, frame);
    view.position = tracked - view.rotation * Forward * reach;
}
