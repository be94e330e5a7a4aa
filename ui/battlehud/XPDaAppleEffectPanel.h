#pragma once

#include "ui/framework/BaseUIForm.h"

// The flash over the whole screen when a prop stops time.
class XPDaAppleEffectPanel : public BaseUIForm {
public:
    void OnAwake() override { uiType.UIForms_Type = UIFormType::Fixed; }
};
