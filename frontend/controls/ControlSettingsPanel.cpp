#include "frontend/controls/ControlSettingsPanel.h"

#include "engine/ui/controls/Button.h"

REGISTER_COMPONENT(ControlSettingsPanel) { Field("backButton", &ControlSettingsPanel::backButton); }

void ControlSettingsPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    uiType.UIForm_LucencyType = UIFormLucenyType::Translucence;
    backButton->onClick.Add(this, &ControlSettingsPanel::Close);
}
