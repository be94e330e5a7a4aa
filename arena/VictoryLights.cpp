/*
 * Dims the surroundings while enabled, has the winner lit, and keeps a lamp in front of the
 * player. OnEnable stores the usual light, SetDaylight scales it, and OnDisable puts it back.
 */
#include "arena/VictoryLights.h"

#include "arena/ArenaManager.h"
#include "engine/graphics/Camera.h"
#include "player/PlayerManager.h"

REGISTER_COMPONENT(VictoryLights) {
    Field("left", &VictoryLights::left);
    Field("fadeTime", &VictoryLights::fadeTime);
    Field("frontLamp", &VictoryLights::frontLamp);
}

void VictoryLights::OnEnable() {
    environment = Environment::Current();
    if (environment) usual = *environment;
    daylight = 1;
    if (ArenaManager::instance) ArenaManager::instance->LightWinner(true);
}

void VictoryLights::OnDisable() {
    SetDaylight(1);
    if (ArenaManager::instance) ArenaManager::instance->LightWinner(false);
}

void VictoryLights::OnUpdate() {
    // The fade lasts fadeTime whatever left is: with left 0.4 and fadeTime 2, daylight falls by
    // 0.3 a second. The max ends it exactly on left, after which the condition fails.
    if (daylight > left) SetDaylight(std::max(daylight - (1 - left) * Time::Delta() / fadeTime, left));
}

void VictoryLights::OnLateUpdate() {
    constexpr float InFront = 2.5f, Height = 2.5f;
    Ref<Camera> camera = Camera::Main();
    if (!frontLamp || !camera || !PlayerManager::instance) return;
    Vec3 winner = PlayerManager::instance->PlayerObject()->Position();
    // Flat takes out the height, so the lamp stands 2.5 towards the camera and 2.5 up however
    // steeply the camera looks down.
    frontLamp->SetPosition(winner + Normalized(Flat(camera->Position() - winner)) * InFront + Up * Height);
}

void VictoryLights::SetDaylight(float part) {
    daylight = part;
    if (!environment) return;
    // Scaled from the stored values; scaling the present ones would compound the dimming with each
    // frame.
    environment->sunIntensity = usual.sunIntensity * part;
    environment->ambientSky = usual.ambientSky * part;
    environment->ambientGround = usual.ambientGround * part;
}
