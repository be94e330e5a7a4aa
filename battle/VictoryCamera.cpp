#include "battle/VictoryCamera.h"

#include "battle/BattleManager.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/cameras/bodies/FramingBody.h"
#include "units/UnitBase.h"

#include <cmath>
#include <utility>

REGISTER_COMPONENT(VictoryCamera) {
    Field("showsFace", &VictoryCamera::showsFace);
    Field("arenaRadius", &VictoryCamera::arenaRadius);
}

void VictoryCamera::OnUpdate() {
    bool isOn = Get<VirtualCamera>()->IsEnabled();
    if (!std::exchange(wasOn, isOn) && isOn) Turn();
}

void VictoryCamera::Turn() const {
    Ref<SceneObject> winner = Get<VirtualCamera>()->follow;
    const std::vector<Ref<UnitBase>>& bosses = BattleManager::instance->BossUnitList;
    Ref<UnitBase> boss = bosses.empty() ? nullptr : bosses.front();
    if (!winner || (!boss && !showsFace)) return;
    float distance = Get<FramingBody>()->distance;
    Vec3 toBoss = boss ? Normalized(Flat(boss->Position() - winner->Position())) : Vec3(0);
    Vec3 view = showsFace ? -winner->Forward() : toBoss;
    float yaw = glm::degrees(std::atan2(view.x, view.z));
    // Near the fence it has to look more and more from the side, and so it has past what is left of the boss.
    for (float aside : {0.0f, 30.0f, -30.0f, 60.0f, -60.0f, 90.0f, -90.0f}) {
        Quat rotation = FromEuler({0, yaw + aside, 0});
        Vec3 toCamera = -(rotation * Forward);
        constexpr float BossInTheWay = 0.4f;   // cosine
        if (glm::dot(toCamera, toBoss) > BossInTheWay) continue;
        if (glm::length(Flat(winner->Position()) + toCamera * distance) > arenaRadius) continue;
        object->SetEuler({object->Euler().x, yaw + aside, 0});
        return;
    }
}
