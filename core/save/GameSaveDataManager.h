#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <memory>
#include <string>

struct GameSaveData;

// The three save slots and the document of the one that is being played.
class GameSaveDataManager {
public:
    static GameSaveDataManager& Instance();

    std::shared_ptr<GameSaveData> currentGameSaveData;   // none before a slot is chosen
    int CurrentSaveIndex() const { return currentSaveIndex; }
    static inline Event<> OnSaveDataLoaded;

    static bool HasSaveFile();   // in any slot
    void CreateNewSaveData(int saveIndex);
    bool LoadData(int saveIndex);   // false when the file can't be read
    void SaveData(bool isNewSave = false);

private:
    int currentSaveIndex = -1;
};
