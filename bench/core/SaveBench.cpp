/*
 * Times the saving of a large game, once as the frame feels it and once with the writing included.
 * The second benchmark sets up nothing: it saves what the manager holds, which is the long game
 * when the first has run before it.
 */
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"

#include <benchmark/benchmark.h>

// What a save point costs the frame; the disk goes on by itself. Budget: 20 ms.
static void SaveALongGame(benchmark::State& state) {
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    saves.CreateNewSaveData(0);
    GamePlotData& plot = CurrentPlot();
    plot.SetStoryPlotIndex(160);
    saves.UnlockAllFans();
    for (int id = 0; id < 500; ++id) {
        plot.microblogIDList.push_back(id);
        plot.unlockedSkinColorIDList.push_back(40000 + id);
        saves.SetExtraVariable("Variable" + std::to_string(id), id);
    }
    for (auto _ : state) {
        saves.SaveData();
        // The writing is waited for off the clock, so that no save starts while the one before is
        // still being written.
        state.PauseTiming();
        SaveFile::Finish();
        state.ResumeTiming();
    }
}
BENCHMARK(SaveALongGame)->Unit(benchmark::kMillisecond);

static void SaveALongGameDownToTheDisk(benchmark::State& state) {
    for (auto _ : state) {
        GameSaveDataManager::Instance().SaveData();
        SaveFile::Finish();
    }
}
BENCHMARK(SaveALongGameDownToTheDisk)->Unit(benchmark::kMillisecond);
