#include "social/fans/FansCarriedPropInfoPanel.h"

#include "social/fans/FansCarriedPropInfoItem.h"

REGISTER_COMPONENT(FansCarriedPropInfoPanel) {}

void FansCarriedPropInfoPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::Fixed;
    carriedPropInfoItemList = object->GetAllBelow<FansCarriedPropInfoItem>(Which::All);
}

// Markers slide beneath the player's bars, never over them.
void FansCarriedPropInfoPanel::OnShow() {
    BaseUIForm::OnShow();
    object->MoveToFront();
}
