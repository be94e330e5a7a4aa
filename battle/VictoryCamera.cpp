#include "battle/VictoryCamera.h"

#include "battle/BattleManager.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/cameras/bodies/FramingBody.h"
#include "player/camera/FansVirtualCameraManager.h"
#include "player/drones/Rena.h"
#include "units/UnitBase.h"

#include <cmath>
#include <utility>

REGISTER_COMPONENT(VictoryCamera) {
    Field("arenaRadius", &VictoryCamera::arenaRadius);
    Field("sway", &VictoryCamera::sway);
    Field("swayTime", &VictoryCamera::swayTime);
    Field("high", &VictoryCamera::high);
    Field("comeDownTime", &VictoryCamera::comeDownTime);
}

void VictoryCamera::OnUpdate() {
    bool isOn = Get<VirtualCamera>()->IsEnabled();
    if (!std::exchange(wasOn, isOn) && isOn) Turn();
    if (!isOn) return;
    if (!FansVirtualCameraManager::IsOn()) Rena::KeepAside(object->Rotation());
    if (sway == 0 && high == 0) return;
    time += Time::Delta();
    StayInside();
    float above = 0.5f + 0.5f * std::cos(Clamp01(time / comeDownTime) * Pi);
    object->SetEuler({pitch + high * above, yaw + sway * std::sin(time / swayTime * TwoPi), 0});
}

static float YawOf(const Vec3& way) { return glm::degrees(std::atan2(way.x, way.z)); }

// The winner walks about to gather his gold. Before the fence it swings round and looks at the stands.
void VictoryCamera::StayInside() {
    constexpr float Margin = 1, Swing = 90;   // units; degrees a second
    Ref<SceneObject> winner = Get<VirtualCamera>()->follow;
    if (!winner) return;
    const Vec3 place = winner->Position() - object->Forward() * Get<FramingBody>()->distance;
    if (Length(Flat(place)) < arenaRadius - Margin) return;
    const float step = Swing * Time::Delta();
    yaw += std::clamp(AngleBetween(yaw, YawOf(winner->Position())), -step, step);
}

void VictoryCamera::Turn() {
    Ref<SceneObject> winner = Get<VirtualCamera>()->follow;
    const std::vector<Ref<UnitBase>>& bosses = BattleManager::instance->BossUnitList;
    if (time == 0) pitch = object->Euler().x;
    yaw = object->Euler().y;
    time = 0;
    Ref<UnitBase> boss = bosses.empty() ? nullptr : bosses.front();
    if (!winner || !boss) return;
    float distance = Get<FramingBody>()->distance;
    Vec3 toBoss = Normalized(Flat(boss->Position() - winner->Position()));
    float ahead = YawOf(toBoss);
    yaw = YawOf(winner->Position());   // out of the arena, if nothing else goes
    // Near the fence it has to look more and more from the side, and so it has past what is left of the boss.
    for (float aside : {0.0f, 30.0f, -30.0f, 60.0f, -60.0f, 90.0f, -90.0f}) {
        Quat rotation = FromEuler({0, ahead + aside, 0});
        Vec3 toCamera = -(rotation * Forward);
        constexpr float BossInTheWay = 0.4f;   // cosine
        if (glm::dot(toCamera, toBoss) > BossInTheWay) continue;
        if (glm::length(Flat(winner->Position()) + toCamera * distance) > arenaRadius) continue;
        yaw = ahead + aside;
        break;
    }
    object->SetEuler({pitch + high, yaw, 0});
}
