#pragma once

#include "engine/Component.h"

class Button;

// The question in the social app whether to leave for the home menu. Submit and cancel press its buttons.
class BackToHomeOption : public Component {
public:
    Ref<Button> confirmButton, cancelButton;

    void OnCreate() override;
    void OnUpdate() override;
};
