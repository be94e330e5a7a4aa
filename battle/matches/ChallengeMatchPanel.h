#pragma once

#include "ui/framework/BaseUIForm.h"

// The menu of the challenge matches, opened at the cup of the rest room.
class ChallengeMatchPanel : public BaseUIForm {
public:
    void OnAwake() override { uiType.UIForms_Type = UIFormType::PopUp; }
};
