#include "core/save/GameSaveDataManager.h"

GameSaveDataManager& GameSaveDataManager::Instance() {
    static GameSaveDataManager manager;
    return manager;
}
bool GameSaveDataManager::HasSaveFile() { return false; }
void GameSaveDataManager::CreateNewSaveData(int saveIndex) { currentSaveIndex = saveIndex; }
bool GameSaveDataManager::LoadData(int) { return false; }
void GameSaveDataManager::SaveData(bool) {}
