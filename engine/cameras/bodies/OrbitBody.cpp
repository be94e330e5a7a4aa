/*
 * Turns `heading` by the player's input, damps the target's position in the turned axes and looks
 * at that damped point, so a fast target can leave the middle of the picture.
 */
#include "engine/cameras/bodies/OrbitBody.h"

REGISTER_COMPONENT(OrbitBody) {
    Field("radius", &OrbitBody::radius);
    Field("height", &OrbitBody::height);
    Field("heading", &OrbitBody::heading);
    Field("speed", &OrbitBody::speed);
    Field("input", &OrbitBody::input);
    Field("inverted", &OrbitBody::inverted);
}

void OrbitBody::Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) {
    if (!target) return;
    // Half a second of full input at 180 turns by 90 degrees.
    heading = WrapAngle(heading + Clamp(input, -1, 1) * (inverted ? -speed : speed) * frame.delta);
    Quat around = AngleAxis(heading, Up);
    tracked = Approach(tracked, target->Position(), around, frame);
    view.position = tracked + around * Vec3(0, height, -radius);
    view.rotation = LookRotation(tracked - view.position);
}
