#pragma once

#include "ui/framework/BaseUIForm.h"

#include <functional>

class Button;
class InputField;

// Asks for the name under which the boards show the player. It proposes one, so that a gamepad is enough.
class EnterPlayerNamePanel : public BaseUIForm {
public:
    Ref<InputField> m_InputField;
    Ref<Button> m_ConfirmButton, m_CancelButton;

    // Gets a name that is allowed and free, once.
    void SetConfirmCallback(std::function<void(const std::string&)> callback) {
        m_ConfirmCallback = std::move(callback);
    }
    // For whoever has a name: he can write at once, and keeps it when he leaves the field empty.
    void ProposeNothing();
    virtual void OnConfirmButtonClicked();

    void OnAwake() override;
    void OnShow() override;
    void OnHideAnimationEnd() override;
    void OnSubmit() override;

private:
    Routine Check(std::string name);

    std::function<void(const std::string&)> m_ConfirmCallback;
    bool hadControls = false;   // the player, before it opened
};
