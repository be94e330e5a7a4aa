#include "player/effects/EffectBase.h"

#include "core/time/AdvanceTimeComponent.h"
#include "engine/Log.h"
#include "engine/Pool.h"
#include "engine/physics/Physics.h"

REGISTER_COMPONENT(EffectBase) {
    Field("LastTime", &EffectBase::LastTime);
    Field("DeathAnimationTime", &EffectBase::DeathAnimationTime);
    Field("KeepSizeWithMainFx", &EffectBase::KeepSizeWithMainFx);
    Operation("Birth", &EffectBase::Birth);
    Operation("Death", &EffectBase::Death);
    Operation("Remove", &EffectBase::Remove);
    Operation("DeSpawn", &EffectBase::DeSpawn);
}

// --- Placing it

EffectBase& EffectBase::SetLifeTime(float time) {
    LastTime = time;
    return *this;
}

EffectBase& EffectBase::SetParent(Ref<SceneObject> parent) {
    object->SetParent(parent);
    return *this;
}

EffectBase& EffectBase::SetToTarget(Ref<SceneObject> target, bool asChild) {
    SetToTarget(target, Zero);
    return asChild ? SetParent(target) : *this;
}

EffectBase& EffectBase::SetToTarget(Ref<SceneObject> target, const Vec3& offset) {
    object->SetPosition(target->Position() + offset);
    object->SetRotation(target->Rotation());
    return *this;
}

// The ground point straight below; the place itself above a hole.
static Vec3 OnGround(const Vec3& position, float castOffsetY, bool isHoleLogged) {
    constexpr float depth = 100;
    RayHit ground = Physics::Raycast(position + Up * castOffsetY, -Up, depth, Layers::Mask({"Ground"}));
    if (!ground && isHoleLogged) Log::Info("单位在地面的投影位置不存在");
    return ground ? ground.point : position;
}

EffectBase& EffectBase::SetToTargetGroundPos(Ref<SceneObject> target, const Vec3& offset, float castOffsetY) {
    object->SetPosition(OnGround(target->Position(), castOffsetY, true) + offset);
    object->SetRotation(target->Rotation());
    return *this;
}

EffectBase& EffectBase::SetToTargetGroundPos(const Vec3& position, const Vec3& offset, float castOffsetY) {
    object->SetPosition(OnGround(position, castOffsetY, false) + offset);
    return *this;
}

EffectBase& EffectBase::SetFacingDirection(float angle) {
    object->SetLocalEuler({0, 0, angle});
    return *this;
}

EffectBase& EffectBase::SetFacingDirection(Ref<SceneObject> target) {
    object->SetLocalRotation(target->LocalRotation());
    return *this;
}

EffectBase& EffectBase::SetScale(float size) {
    object->SetLocalScale(size);
    ScaleChildren();
    return *this;
}

EffectBase& EffectBase::SetTimeComponent(Ref<AdvanceTimeComponent> time) {
    timeComponent = time;
    return *this;
}

void EffectBase::ScaleChildren() {
    if (!KeepSizeWithMainFx) return;
    for (const Ref<SceneObject>& child : object->Children()) child->SetLocalScale(object->LocalScale());
}

// --- Its life

void EffectBase::OnCreate() {
    OriSize = object->LocalScale();
    originalLastTime = LastTime;
}

void EffectBase::OnUpdate() {
    if (LastTime <= 0) return;
    timer += timeComponent ? timeComponent->DeltaTime() : Time::Delta();
    if (timer > LastTime) Death();
}

void EffectBase::ResetToOrigin() {
    CancelCalls("DeSpawn");
    timer = 0;
    object->SetLocalScale(OriSize);
    ScaleChildren();
}

void EffectBase::Birth() {
    ResetToOrigin();
    OnEffectEvent(EffectEventType::Birth);
}

void EffectBase::Death() {
    if (!IsRunning()) return;
    OnEffectEvent(EffectEventType::Death);
    if (DeathAnimationTime > 0) {
        CallLater("DeSpawn", DeathAnimationTime);   // scaled time, whatever it aged by
    } else {
        DeSpawn();
    }
}

void EffectBase::DeSpawn() {
    OnEffectEvent(EffectEventType::Despwan);
    ResetToOrigin();
    // The next one who gets it knows nothing of what this one has set.
    LastTime = originalLastTime;
    if (timeComponent) timeComponent->ChangeTimeGroup("");
    timeComponent = nullptr;
    Pool::Return(object);
}
