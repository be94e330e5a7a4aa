#include "bosses/parts/UnitPartLookTarget.h"

REGISTER_COMPONENT(UnitPartLookTarget) {
    Field("pivot", &UnitPartLookTarget::SelfPivotOffset);
    Field("priority", &UnitPartLookTarget::UpdatePriority);
    Field("minPitch", &UnitPartLookTarget::Elevation);
    Field("maxPitch", &UnitPartLookTarget::Depression);
    Field("minYaw", &UnitPartLookTarget::MinY);
    Field("maxYaw", &UnitPartLookTarget::MaxY);
    Field("speed", &UnitPartLookTarget::RoteSpd);
    Field("paused", &UnitPartLookTarget::IsPause);
}

void UnitPartLookTarget::AddRoteSpdScaleTimed(float addValue, float time) {
    StartRoutine(RunRoteSpdScale(addValue, time));
}

Routine UnitPartLookTarget::RunRoteSpdScale(float addValue, float time) {
    RoteSpdScale += addValue;
    co_await Seconds(time);
    RoteSpdScale -= addValue;
}

void UnitPartLookTarget::Aim(float deltaTime) {
    constexpr float StepsASecond = 60;
    if (!IsRunning() || IsPause || !Target) return;
    Quat wanted = LookRotation(Target->Position() - RealPivotPos());
    if (SceneObject* parent = object->Parent()) wanted = glm::inverse(parent->Rotation()) * wanted;
    auto limited = [](float angle, float low, float high) {
        return Clamp(angle > 180 ? angle - 360 : angle, low, high);
    };
    Vec3 angles = ToEuler(wanted);
    angles.x = limited(angles.x, Elevation, Depression);
    angles.y = limited(angles.y, MinY, MaxY);
    float step = RoteSpd * RoteSpdScale * deltaTime * StepsASecond;
    object->SetLocalRotation(TurnToward(object->LocalRotation(), FromEuler(angles), step));
    if (OnUpdateCallback) OnUpdateCallback();
}
