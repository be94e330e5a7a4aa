#include "player/effects/tools/FollowHelpers.h"

#include "player/PlayerManager.h"

REGISTER_COMPONENT(KeepWithTarget) { Field("target", &KeepWithTarget::Target); }
REGISTER_COMPONENT(FollowTarget) {
    Field("target", &FollowTarget::TargetTransform);
    Field("lockTarget", &FollowTarget::LockTarget);
    Field("offset", &FollowTarget::Offset);
    Field("rotation", &FollowTarget::OriginEuler);
    Field("speed", &FollowTarget::Smoothing);
    Field("staysOnGround", &FollowTarget::StaysOnGround);
    Field("turnSpeed", &FollowTarget::TurnSmoothing);
}
REGISTER_COMPONENT(SetTransformUpWithWorldUp) {}

void KeepWithTarget::OnUpdate() {
    if (!Target) return object->Destroy();
    object->SetLocalPose(Target->Position(), Target->Rotation(), Target->LocalScale());
}

void FollowTarget::OnStart() {
    if (!TargetTransform && PlayerManager::instance)
        TargetTransform = PlayerManager::instance->PlayerObject();
}

void FollowTarget::OnStep() {
    if (!TargetTransform) return;
    if (!LockTarget) {
        Approach(TargetTransform->Position() + Offset);
        object->SetLocalEuler(OriginEuler);
        return;
    }
    Vec3 ahead = Normalized(Flat(LockTarget->Position() - TargetTransform->Position()));
    Approach(TargetTransform->Position() - ahead * Length(Flat(Offset)) + Up * Offset.y);
    Vec3 angles = object->LocalEuler();
    angles.y = std::atan2(ahead.x, ahead.z) * RadToDeg;
    object->SetLocalRotation(
        Slerp(object->LocalRotation(), FromEuler(angles), TurnSmoothing * Time::StepLength));
}

// Around the middle of the arena instead of across it: direction and distance from there change apart.
void FollowTarget::Approach(Vec3 goal) {
    float share = Clamp01(Smoothing * Time::StepLength);
    Vec3 here = Position();
    // Else the way to a goal beyond the middle leads over it, through the air.
    if (StaysOnGround) here.y = goal.y = 0;
    Vec3 axis = Cross(here, goal);
    if (Length(axis) < 1e-4f) return object->SetPosition(Lerp(here, goal, share));
    Vec3 direction = AngleAxis(Angle(here, goal) * share, Normalized(axis)) * Normalized(here);
    object->SetPosition(direction * Lerp(Length(here), Length(goal), share));
}
