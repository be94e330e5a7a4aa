#include "core/save/CurrentPlot.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "engine/ui/controls/Toggle.h"
#include "social/KorvaleSystem.h"
#include "social/fans/FansSlot.h"
#include "swordcasting/BackpackData.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace {

// A new rest room with everything owned, in which no page has been open yet.
void EnterWithEverything() {
    SceneSwitchManager::AutoInit();
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    if (!HasCurrentPlot()) saves.CreateNewSaveData(0);
    GamePlotData& plot = CurrentPlot();
    plot.SetStoryPlotIndex(155);
    plot.firstTimeOpenFansSystem = plot.firstTimeOpenSkinSystem = plot.firstTimeOpenSwordCastingSystem =
        false;
    saves.UnlockAllFans();
    BackpackData::Instance().GenerateSwordTestData();
    BackpackData::Instance().GenerateSkinTestData();
    SceneSwitchManager::LoadScene(SceneType::RestScene);
    while (SceneSwitchManager::IsLoadingScene()) Engine::RunFrame();
    // Off-screen a frame waits for the other threads, and these write the save of the arrival.
    for (int i = 0; i < 120; ++i) Engine::RunFrame();
}

template <class Work>
void TimeWithItsFrames(benchmark::State& state, Work work) {
    auto start = std::chrono::steady_clock::now();
    work();
    for (int i = 0; i < 2; ++i) Engine::RunFrame();
    state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
}

}   // namespace

// From the press to the second frame of a page that opens for the first time, without drawing. Budget: 50 ms.
static void OpenAppTab(benchmark::State& state) {
    for (auto _ : state) {
        EnterWithEverything();
        TimeWithItsFrames(state,
                          [&] { KorvaleSystem::Open(static_cast<KorvaleSystemTab>(state.range(0)), false); });
    }
}
BENCHMARK(OpenAppTab)->DenseRange(0, 5)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

// The longest list of the app. Budget: 50 ms.
static void OpenListOfFans(benchmark::State& state) {
    for (auto _ : state) {
        EnterWithEverything();
        KorvaleSystem::Open(KorvaleSystemTab::Fans, false);
        Ref<FansSlot> seat = Scenes::Find<FansSlot>();
        seat->Get<Toggle>()->SetOn(true);
        TimeWithItsFrames(state, [&] { seat->Focus(); });
    }
}
BENCHMARK(OpenListOfFans)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);
