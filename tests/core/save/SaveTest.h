#pragma once

#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/PlayTimeRecorder.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"
#include "swordcasting/BackpackData.h"
#include "tests/support/EngineTest.h"

// The game's own tables and templates, an empty folder for saves, and a day in May, eight hours ahead of UTC.
class SaveTest : public EngineTest {
public:
    explicit SaveTest(const EngineSettings& settings = RealAssets()) : EngineTest(settings) {
        DateTime::FixZone(8 * 60);
    }
    ~SaveTest() override { DateTime::FollowSystemZone(); }

    static EngineSettings RealAssets() { return GameSettings(); }
    // Only the files are left.
    static void RestartGame() {
        GameSaveDataManager::DestroyInstance();
        GameSaveDataManager::ResetCurrentSaveIndex();
        BackpackData::DestroyInstance();
        PlayTimeRecorder::Begin(0);
    }
    static void NextDay() { Service<Dates>().Set(Service<Dates>().Now().AddDays(1)); }

    static GameSaveDataManager& Saves() { return GameSaveDataManager::Instance(); }
    static GamePlotData& Plot() { return CurrentPlot(); }
    static GameStatisticsData& Statistics() { return Saves().currentGameSaveData->GameStatData; }
};
