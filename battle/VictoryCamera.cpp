#include "battle/VictoryCamera.h"

#include "battle/BattleManager.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/cameras/bodies/FramingBody.h"
#include "engine/graphics/models/Models.h"
#include "units/UnitBase.h"

#include <cmath>
#include <utility>

REGISTER_COMPONENT(VictoryCamera) {
    Field("showsFace", &VictoryCamera::showsFace);
    Field("arenaRadius", &VictoryCamera::arenaRadius);
    Field("sway", &VictoryCamera::sway);
    Field("swayTime", &VictoryCamera::swayTime);
    Field("high", &VictoryCamera::high);
    Field("comeDownTime", &VictoryCamera::comeDownTime);
}

// Whether nothing of the body stands between the winner and a place for the camera.
static bool SeesWinner(const Vec3& place, const Vec3& winner, const Bounds& body) {
    constexpr float Room = 1;
    for (float part : {0.3f, 0.5f, 0.75f, 1.0f}) {
        Vec3 away = glm::abs(Flat(Lerp(winner, place, part) - body.center)) - body.extent - Room;
        if (std::max(away.x, away.z) < 0) return false;
    }
    return true;
}

void VictoryCamera::OnUpdate() {
    bool isOn = Get<VirtualCamera>()->IsEnabled();
    if (!std::exchange(wasOn, isOn) && isOn) Turn();
    if (!isOn || (sway == 0 && high == 0)) return;
    time += Time::Delta();
    float above = 0.5f + 0.5f * std::cos(Clamp01(time / comeDownTime) * Pi);
    object->SetEuler({pitch + high * above, yaw + sway * std::sin(time / swayTime * TwoPi), 0});
}

void VictoryCamera::Turn() {
    Ref<SceneObject> winner = Get<VirtualCamera>()->follow;
    const std::vector<Ref<UnitBase>>& bosses = BattleManager::instance->BossUnitList;
    if (time == 0) pitch = object->Euler().x;
    yaw = object->Euler().y;
    time = 0;
    if (!winner || bosses.empty() || !bosses.front()) return;
    float distance = Get<FramingBody>()->distance;
    Vec3 view = showsFace ? -winner->Forward() : bosses.front()->Position() - winner->Position();
    float ahead = glm::degrees(std::atan2(view.x, view.z));
    Bounds body = Models::BoundsOf(*bosses.front()->object);
    // Near the fence, or with the boss in the way, it has to look more and more from the side.
    for (float aside : {0.0f, 30.0f, -30.0f, 60.0f, -60.0f, 90.0f, -90.0f}) {
        Quat rotation = FromEuler({0, ahead + aside, 0});
        Vec3 place = Flat(winner->Position()) - rotation * (Forward * distance);
        if (glm::length(place) > arenaRadius) continue;
        if (showsFace && !SeesWinner(place, winner->Position(), body)) continue;
        yaw = ahead + aside;
        object->SetEuler({pitch + high, yaw, 0});
        return;
    }
}
