#pragma once

#include "core/save/GamePlotData.h"
#include "core/save/GameStatisticsData.h"

// Everything that a save slot keeps, except the inventory and the swords, which have files of their own.
struct GameSaveData : Referable {
    ::GamePlotData GamePlotData;
    GameStatisticsData GameStatData;
};
