#pragma once

#include "ui/framework/BaseUIForm.h"

class AudienceMissionItem;
class Label;

// The corner of the HUD that says what the audience asks for, or how long it is until it does.
class AudienceMissionPanel : public BaseUIForm {
public:
    Ref<AudienceMissionItem> normalMissionItem, timedMissionItem;
    Ref<Label> normalWaitLabel;

    void OnAwake() override { uiType.UIForms_Type = UIFormType::Fixed; }
};
