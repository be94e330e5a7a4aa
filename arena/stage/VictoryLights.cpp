#include "arena/stage/VictoryLights.h"

#include "arena/stage/ArenaManager.h"
#include "engine/graphics/Camera.h"
#include "player/PlayerManager.h"

REGISTER_COMPONENT(VictoryLights) {
    Field("left", &VictoryLights::left);
    Field("fadeTime", &VictoryLights::fadeTime);
    Field("frontLamp", &VictoryLights::frontLamp);
}

void VictoryLights::OnEnable() {
    if (!ArenaManager::instance) return;
    ArenaManager::instance->ChangeControlableLightIntensity(left, fadeTime);
    ArenaManager::instance->LightWinner(true);
}

void VictoryLights::OnDisable() {
    if (!ArenaManager::instance) return;
    ArenaManager::instance->ChangeControlableLightIntensity(1, 0);
    ArenaManager::instance->LightWinner(false);
}

void VictoryLights::OnLateUpdate() {
    constexpr float InFront = 2.5f, Height = 2.5f;
    Ref<Camera> camera = Camera::Main();
    if (!frontLamp || !camera || !PlayerManager::instance) return;
    Vec3 winner = PlayerManager::instance->PlayerObject()->Position();
    frontLamp->SetPosition(winner + Normalized(Flat(camera->Position() - winner)) * InFront + Up * Height);
}
