#pragma once

#include "engine/Component.h"

class Button;

// An option page with a text and one button, which the submit action clicks too.
class ConfirmOption : public Component {
public:
    Ref<Button> confirmButton;

    virtual void Confirm() {}

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    long openedIn = 0;   // the frame
};
