#pragma once

#include "ui/panels/ConfirmOption.h"

// The question in the social app whether to leave for the home menu without saving. Who stays is back in the room.
class BackToHomeOption : public ConfirmOption {
public:
    Ref<Button> cancelButton;

    void Confirm() override;
    Ref<Button> SafeAnswer() const override { return cancelButton; }
    void OnCreate() override;

private:
    void Stay();
};
