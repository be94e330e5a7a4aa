#pragma once

#include "engine/Component.h"

class Button;

// An option page with a text and a button, which is selected when the page opens and takes the submit action.
class ConfirmOption : public Component {
public:
    Ref<Button> confirmButton;

    virtual void Confirm() {}
    virtual Ref<Button> SafeAnswer() const { return confirmButton; }   // is selected first

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    long openedIn = 0;   // the frame
};
