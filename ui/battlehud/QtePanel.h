#pragma once

#include "ui/framework/BaseUIForm.h"

// The seconds in which a prop weapon can be aimed: the on-screen controls have their button for it, and a
// ring that closes as the time goes.
class QtePanel : public BaseUIForm {
public:
    virtual void UpdateQteTimeBar(float f);   // how much of the ring is drawn, 0 to 1
    void ResetTime() { UpdateQteTimeBar(1); }

    void OnAwake() override { uiType.UIForms_Type = UIFormType::Fixed; }
    void OnShow() override;
    void OnHide() override;
};
