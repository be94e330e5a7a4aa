#include "player/EquipmentWearing.h"

#include "battle/BattleManager.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"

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
    Ref<GameSaveData> save = GameSaveDataManager::Instance().currentGameSaveData;
    m_CatEarHelmet->SetActive(save && save->GamePlotData.hasCatEar);
}

void EquipmentWearing::WearCatEars(bool isOn) {
    GameSaveDataManager::Instance().currentGameSaveData->GamePlotData.hasCatEar = isOn;
    CheckCatEarStatus();
}
