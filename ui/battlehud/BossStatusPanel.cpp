#include "ui/battlehud/BossStatusPanel.h"

#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(BossStatusPanel) {}

void BossStatusPanel::OnAwake() {
    BaseUIForm::OnAwake();
    uiType.UIForms_Type = UIFormType::Fixed;
}

void BossStatusPanel::SetShowingUnit(Ref<UnitBase> unit) {
    if (std::ranges::find(ShowingUnits, unit) == ShowingUnits.end()) ShowingUnits.push_back(unit);
}
