#pragma once

#include "engine/Component.h"

#include <string>

// Leads on from the scene in which the game begins, without a loading screen.
class FirstScene : public Component {
public:
    std::string next;

    void OnStart() override;
};
