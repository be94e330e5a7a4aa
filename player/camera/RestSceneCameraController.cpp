#include "player/camera/RestSceneCameraController.h"

#include "core/config/SettingManager.h"
#include "engine/cameras/bodies/OrbitBody.h"
#include "player/input/FingerLook.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(RestSceneCameraController) {}

void RestSceneCameraController::OnStart() {
    orbit = Get<OrbitBody>();
    Settings& settings = SettingManager::GetSettings();
    orbit->inverted = settings.invertRestSceneCamera;
    settings.PropertyChanged.Add(this, &RestSceneCameraController::OnSettingChanged);
}

void RestSceneCameraController::OnSettingChanged(Settings& settings, const std::string& propertyName) {
    if (propertyName == settings.invertRestSceneCamera.name) orbit->inverted = settings.invertRestSceneCamera;
}

void RestSceneCameraController::OnUpdate() {
    orbit->input = PlayerInputManager::GetAxis(InputConsts::Look_Horizontal) + FingerLook().x;
}
