#include "frontend/hints/NoviceGuidePanel.h"

REGISTER_COMPONENT(NoviceGuidePanel) {
    Field("MoveHint", &NoviceGuidePanel::MoveHint);
    Field("ActionHint", &NoviceGuidePanel::ActionHint);
    Field("UseFHint", &NoviceGuidePanel::UseFHint);
    Field("CompleteFHint", &NoviceGuidePanel::CompleteFHint);
}

void NoviceGuidePanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    uiType.UIForm_LucencyType = UIFormLucenyType::Pentrate;
    for (const Ref<HintPartBase>& hint : {MoveHint, ActionHint, UseFHint, CompleteFHint}) hint->Hide();
}
