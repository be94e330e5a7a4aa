#pragma once

#include "ui/panels/ConfirmOption.h"

// Saves the game and goes back to the title.
class QuitGameOption : public ConfirmOption {
public:
    void Confirm() override;
};

class SaveGameOption : public ConfirmOption {
public:
    void Confirm() override;
};
