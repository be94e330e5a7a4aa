#pragma once

#include "engine/Component.h"

// Keeps a column of floating texts over the player.
class PlayerFloatingTextContainer : public Component {
public:
    void OnStep() override;
};
