#include "ui/panels/QuitGameOption.h"

#include "core/save/GameSaveDataManager.h"
#include "core/startup/SceneSwitchManager.h"

REGISTER_COMPONENT(QuitGameOption) {}
REGISTER_COMPONENT(SaveGameOption) {}

void QuitGameOption::Confirm() {
    GameSaveDataManager::Instance().SaveData(false);
    SceneSwitchManager::LoadScene(SceneType::HomeScene);
}

void SaveGameOption::Confirm() { GameSaveDataManager::Instance().SaveData(false); }
