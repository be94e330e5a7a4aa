#include "ui/panels/QuitGameOption.h"

#include "core/save/GameSaveDataManager.h"

REGISTER_COMPONENT(QuitGameOption) {}
REGISTER_COMPONENT(SaveGameOption) {}

void QuitGameOption::Confirm() { GameSaveDataManager::Instance().SaveAndLeave(SceneType::HomeScene); }

void SaveGameOption::Confirm() { GameSaveDataManager::Instance().SaveData(false); }
