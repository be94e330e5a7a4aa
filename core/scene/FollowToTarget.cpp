#include "core/scene/FollowToTarget.h"

REGISTER_COMPONENT(FollowToTarget) {
    Field("Target", &FollowToTarget::Target);
    Field("StartVel", &FollowToTarget::StartVel);
    Field("FollowStartSpd", &FollowToTarget::FollowStartSpd);
    Field("Acceleration", &FollowToTarget::Acceleration);
    Operation("StartMove", &FollowToTarget::StartMove);
}

void FollowToTarget::StartMove() {
    speed = FollowStartSpd;
    isMoving = true;
}

void FollowToTarget::OnUpdate() {
    if (!isMoving) return;
    if (!Target) return Finish();
    speed += Acceleration * Time::Delta();
    Vec3 way = Target->Position() - Position();
    Vec3 step = (Normalized(way) * speed + StartVel) * Time::Delta();
    if (Length(step) < Length(way)) {
        object->SetPosition(Position() + step);
    } else {
        object->SetPosition(Target->Position());
        Finish();
    }
}

void FollowToTarget::Finish() {
    isMoving = false;
    OnFinishedEvent(this);
    object->Destroy();
}
