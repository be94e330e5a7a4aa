#include "player/effects/tools/EffectAnimations.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/input/Keys.h"

using RoteAxis = SimpleRoteAnimation::RoteAxis;

REGISTER_COMPONENT(SimpleFrameUvAnimation) {
    Field("rows", &SimpleFrameUvAnimation::Row);
    Field("columns", &SimpleFrameUvAnimation::Col);
    Field("frames", &SimpleFrameUvAnimation::FrameCount);
    Field("time", &SimpleFrameUvAnimation::RoundTime);
    Field("materials", &SimpleFrameUvAnimation::MatIndexArray);
}
REGISTER_COMPONENT(SimpleLineUvAnimation) {
    Field("speed", &SimpleLineUvAnimation::UvSpd);
    Field("materials", &SimpleLineUvAnimation::MatIndexArray);
}
REGISTER_ENUM(RoteAxis) {
    Member("Up", RoteAxis::Up);
    Member("Forward", RoteAxis::Forward);
}
REGISTER_COMPONENT(SimpleRoteAnimation) {
    Field("axis", &SimpleRoteAnimation::RoteAxisSet);
    Field("time", &SimpleRoteAnimation::RoundTime);
    Field("radius", &SimpleRoteAnimation::Radius);
    Operation("Disable", &SimpleRoteAnimation::Disable);
}
REGISTER_COMPONENT(PlayFxAnimation) {}

void SimpleFrameUvAnimation::OnCreate() {
    if (FrameCount < 2) Destroy();
}

void SimpleFrameUvAnimation::OnEnable() { StartRoutine(Animate()); }

Routine SimpleFrameUvAnimation::Animate() {
    while (FrameCount >= 2) {
        for (int frame = 0; frame <= FrameCount; ++frame) {
            int columns = std::max(Col - 1, 1), rows = std::max(Row - 1, 1);
            ShowFrame(frame % columns, frame / columns % rows);
            co_await Seconds(RoundTime / static_cast<float>(FrameCount));
        }
    }
}

void SimpleFrameUvAnimation::ShowFrame(int column, int row) {
    for (int index : MatIndexArray) {
        Material& material = Get<MeshRenderer>()->OwnMaterial(index);
        material.textureScale = 1.0f / Vec2(Col, Row);
        material.textureOffset = Vec2(column, row) * material.textureScale;
    }
}

void SimpleLineUvAnimation::OnStart() {
    if (UvSpd == Vec2(0)) Destroy();
}

void SimpleLineUvAnimation::OnUpdate() {
    for (int index : MatIndexArray)
        Get<MeshRenderer>()->OwnMaterial(index).textureOffset += UvSpd * Time::Delta();
}

void SimpleRoteAnimation::OnEnable() {
    Disable();
    Vec3 axis = RoteAxisSet == RoteAxis::Up ? Up : Forward;
    Vec3 spoke = (RoteAxisSet == RoteAxis::Up ? Forward : Up) * Radius;
    float degrees = 0;
    for (const Ref<SceneObject>& child : object->Children()) {
        child->SetLocalPosition(AngleAxis(degrees, axis) * spoke);
        degrees += 360.0f / static_cast<float>(object->ChildCount());
    }
    turning = Tween::RotateBy(object, axis * 360.0f, RoundTime).Loops(Endless);
}

void PlayFxAnimation::OnUpdate() {
    if (!Input::WentDown(Input::Key::A)) return;
    Ref<Animator> animator = Get<Animator>();
    animator->Play(animator->Current().Name());
}
