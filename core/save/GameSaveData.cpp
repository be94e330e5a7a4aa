/*
 * Names the two parts of the save document for its file.
 */
#include "core/save/GameSaveData.h"

#include "engine/Type.h"

REGISTER_RECORD(GameSaveData) {
    Field("GamePlotData", &GameSaveData::GamePlotData);
    Field("GameStatData", &GameSaveData::GameStatData);
}
