/*
 * Damps first the axes, then the target's position along them, and adds the offset last. `turned`
 * and `tracked` carry both from frame to frame; without a target nothing changes.
 */
#include "engine/cameras/bodies/FollowBody.h"

using FollowAxes = FollowBody::Axes;
REGISTER_ENUM(FollowAxes) {
    Member("World", FollowAxes::World);
    Member("Heading", FollowAxes::Heading);
    Member("Target", FollowAxes::Target);
}

REGISTER_COMPONENT(FollowBody) {
    Field("offset", &FollowBody::offset);
    Field("axes", &FollowBody::axes);
    Field("turnDamping", &FollowBody::turnDamping);
}

void FollowBody::Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) {
    if (!target) return;
    Quat wanted = NoRotation;
    if (axes == Axes::Target) wanted = target->Rotation();
    if (axes == Axes::Heading) wanted = LookRotation(Flat(target->Forward()));
    turned = Slerp(turned, wanted, Share(turnDamping, frame));
    tracked = Approach(tracked, target->Position(), turned, frame);
    // The offset isn't damped itself: it swings round with `turned` at its full length.
    view.position = tracked + turned * offset;
}
