#pragma once

#include "engine/Component.h"

#include <string>

class OrbitBody;
class Settings;

// Lets the player turn the camera of the rest room about the fighter.
class RestSceneCameraController : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnSettingChanged(Settings& settings, const std::string& propertyName);

    Ref<OrbitBody> orbit;
};
