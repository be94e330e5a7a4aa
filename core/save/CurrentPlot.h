#pragma once

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"

// The save that is being played, where fans, posts and colours are kept. There is none before a slot is chosen.
inline bool HasCurrentPlot() { return bool(GameSaveDataManager::Instance().currentGameSaveData); }
inline GamePlotData& CurrentPlot() {
    return GameSaveDataManager::Instance().currentGameSaveData->GamePlotData;
}
