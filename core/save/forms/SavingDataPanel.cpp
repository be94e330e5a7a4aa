#include "core/save/forms/SavingDataPanel.h"

REGISTER_COMPONENT(SavingDataPanel) { Field("savingIcon", &SavingDataPanel::savingIcon); }

void SavingDataPanel::OnAwake() {
    BaseUIForm::OnAwake();
    uiType.UIForms_Type = UIFormType::Fixed;
    uiType.UIForms_ShowMode = UIFormShowMode::Normal;
}

void SavingDataPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    savingIcon->Rotate({0, 0, -270 * Time::Delta()});
}
