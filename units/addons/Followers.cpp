#include "units/addons/Followers.h"

#include "engine/graphics/Camera.h"
#include "engine/physics/Physics.h"

REGISTER_COMPONENT(LockToScreenCenter) {}
REGISTER_COMPONENT(LookTarget) { Field("target", &LookTarget::Target); }
REGISTER_COMPONENT(SimpleFollowTarget) {
    Field("target", &SimpleFollowTarget::target);
    Field("offset", &SimpleFollowTarget::offset);
}
REGISTER_COMPONENT(SetWorldHeight) {
    Field("height", &SetWorldHeight::worldHeight);
    Operation("Set", &SetWorldHeight::Set);
}
REGISTER_COMPONENT(ScaleSelfOnStart) {
    Field("position", &ScaleSelfOnStart::Position);
    Field("rotation", &ScaleSelfOnStart::Rotation);
}

void LockToScreenCenter::OnUpdate() {
    constexpr float Reach = 100;
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    ViewRay ray = camera->RayThrough(camera->TargetSize() * 0.5f);
    if (RayHit hit = Physics::Raycast(ray.origin, ray.direction, Reach)) object->SetPosition(hit.point);
}

void LookTarget::OnUpdate() {
    if (Target) object->LookAt(Target->Position());
}

void SimpleFollowTarget::OnLateUpdate() {
    if (target) object->SetPosition(target->Position() + offset);
}

void SetWorldHeight::Set() {
    Vec3 place = object->Position();
    object->SetPosition({place.x, worldHeight, place.z});
}
