#include "player/EquipmentWearing.h"

#include "battle/BattleManager.h"
#include "core/save/CurrentPlot.h"

REGISTER_COMPONENT(EquipmentWearing) {
    Field("helmet", &EquipmentWearing::m_DirivaHelmet);
    Field("catEars", &EquipmentWearing::m_CatEarHelmet);
    Operation("WearCatEars", &EquipmentWearing::WearCatEars);
}

void EquipmentWearing::OnStart() {
    CheckCheatModeStatus();
    CheckCatEarStatus();
}

void EquipmentWearing::CheckCheatModeStatus() { m_DirivaHelmet->SetActive(BattleManager::CheckCheatMode()); }

void EquipmentWearing::CheckCatEarStatus() {
    m_CatEarHelmet->SetActive(HasCurrentPlot() && CurrentPlot().hasCatEar);
}

void EquipmentWearing::WearCatEars(bool isOn) {
    CurrentPlot().hasCatEar = isOn;
    CheckCatEarStatus();
}
