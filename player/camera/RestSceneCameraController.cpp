#include "player/camera/RestSceneCameraController.h"

#include "core/config/SettingManager.h"
#include "engine/cameras/bodies/OrbitBody.h"
#include "player/input/Drag.h"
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

// A finger turns the room as the mouse does: one screen height in a second is a full stick.
void RestSceneCameraController::OnUpdate() {
    float turnByFinger = DragOfFingers().x / std::max(Time::UnscaledDelta(), 0.001f);
    orbit->input = PlayerInputManager::GetAxis(InputConsts::Look_Horizontal) + turnByFinger;
}
