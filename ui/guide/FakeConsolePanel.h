#pragma once

#include "ui/framework/BaseUIForm.h"

// The console that tells the story of the tutorial.
class FakeConsolePanel : public BaseUIForm {
public:
    void OnAwake() override { uiType.UIForms_Type = UIFormType::PopUp; }
    // Closes after so many seconds; 0 is at once.
    void Skip(float closeDelay);
};
