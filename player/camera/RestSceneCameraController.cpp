#include "player/camera/RestSceneCameraController.h"

#include "core/config/SettingManager.h"
#include "engine/cameras/bodies/OrbitBody.h"
#include "engine/input/Input.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(RestSceneCameraController) {}

void RestSceneCameraController::OnStart() {
    orbit = Get<OrbitBody>();
    Settings& settings = SettingManager::LiveSettings();
    orbit->inverted = settings.invertRestSceneCamera;
    settings.PropertyChanged.Add(this, &RestSceneCameraController::OnSettingChanged);
}

void RestSceneCameraController::OnSettingChanged(Settings& settings, const std::string& propertyName) {
    if (propertyName == settings.invertRestSceneCamera.name) orbit->inverted = settings.invertRestSceneCamera;
}

// A finger beside the controls turns the room as the mouse does: one screen height in a second is a full
// stick.
static float TurnByFinger() {
    float pixels = 0;
    for (const Input::Pointer& pointer : Input::Pointers()) {
        if (pointer.isTouch && !pointer.isTaken) pixels += pointer.movement.x;
    }
    return pixels / (Input::ScreenSize().y * std::max(Time::UnscaledDelta(), 0.001f));
}

void RestSceneCameraController::OnUpdate() {
    orbit->input = PlayerInputManager::GetAxis(InputConsts::Look_Horizontal) + TurnByFinger();
}
