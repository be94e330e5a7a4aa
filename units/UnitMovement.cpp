// How a unit is pushed, falls, lands, flies from a hit and turns.
#include "units/UnitBase.h"

void UnitBase::UpdateMovement() {}
void UnitBase::UpdateExtraRigMovement() {}
void UnitBase::SetExtraGravity() {}
void UnitBase::CheckGroundStatus() {}
void UnitBase::JumpOrderCheck() {
    if (IsOnGround() && jumpOrder) JumpAction();
}
void UnitBase::JumpAction() { jumpOrder = false; }
void UnitBase::NoticeHitFly() {}
void UnitBase::HitFly(const Vec3&) {}
void UnitBase::HitFlyDown() {}
Routine UnitBase::HitMoveAction(UnitDamageInfo) { co_return; }

Vec3 UnitBase::FacePosition(const Vec3& tarPos) {
    Vec3 direction = GetFacePosition(tarPos);
    object->SetForward(direction);
    return direction;
}
Tween UnitBase::FaceToTarget(Ref<SceneObject> target, float time) {
    return Tween::FaceTo(object, target->Position(), time);
}
void UnitBase::SetToTransform(Ref<SceneObject> tar) {
    object->SetPosition(tar->Position());
    object->SetRotation(tar->Rotation());
}
void UnitBase::FaceEulerAngle(const Vec3& dir) { object->SetEuler(dir); }
