#pragma once

#include "engine/Component.h"

class Button;

// Rescues a player who is stuck somewhere: saves, and goes to the rest room.
class AntiGameStuckPanel : public Component {
public:
    Ref<Button> confirmButton, cancelButton;

    void OnAntiGameStuckButtonClick();

    void OnCreate() override;
    void OnDisable() override;
};
