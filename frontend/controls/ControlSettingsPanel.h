#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;

// The page of the controls as a form, for the title and the pause menu.
class ControlSettingsPanel : public BaseUIForm {
public:
    Ref<Button> backButton;

    void OnAwake() override;
};
