/*
 * Damps a camera's way to its goal independently of the frame rate: Approach turns the way into
 * the given axes and scales each by its Share.
 */
#include "engine/cameras/bodies/CameraBody.h"

REGISTER_COMPONENT(CameraBody) { Field("damping", &CameraBody::damping); }

float CameraBody::Share(float damping, const CameraFrame& frame) {
    constexpr float ln100 = 4.605170f;
    if (frame.isCut || damping <= 0) return 1;
    // At damping 0.5, half a second leaves exp(-ln100) = 1 % of the way, in however many frames.
    return 1 - std::exp(-ln100 * frame.delta / damping);
}

Vec3 CameraBody::Approach(const Vec3& from, const Vec3& to, const Quat& axes,
                          const CameraFrame& frame) const {
    if (frame.isCut) return to;
    Vec3 way = glm::conjugate(axes) * (to - from);
    way *= Vec3(Share(damping.x, frame), Share(damping.y, frame), Share(damping.z, frame));
    return from + axes * way;
}
