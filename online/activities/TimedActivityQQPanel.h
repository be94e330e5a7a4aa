#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class InputField;

// Takes the number under which a winner of the timed activity can be reached for a prize.
class TimedActivityQQPanel : public BaseUIForm {
public:
    Ref<InputField> m_InputField;
    Ref<Button> m_SubmitButton;

    void OnAwake() override;
    void OnShow() override;

private:
    Routine RefreshStatus();
    Routine OnSubmitButtonClick(std::string number);
};
