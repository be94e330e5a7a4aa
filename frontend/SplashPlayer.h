#pragma once

#include "engine/Component.h"

#include <string>

// A clip of the splash scene.
class SplashPlayer : public Component {
public:
    float duration = 2;      // real seconds
    std::string nextScene;   // after the last clip

    void OnCreate() override;
    void OnEnded();
};
