// Whole fights in the arena, one after the other: the time is what an hour of them takes, and they leave
// nothing behind.
#include "core/save/GameSaveDataManager.h"
#include "devtools/fighter/FightReport.h"
#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

namespace {

void LoadFight() {
    Ref<SceneLoading> loading = Scenes::Load("ArenaBase", true);
    loading->AddScene("BattleScene_1");
    loading->Allow();
}

// Budget: no growth, when the same moment of two fights is compared. The first ones fill the pools.
void HourOfFights(benchmark::State& state) {
    constexpr int FramesPerHour = 3600 * 60, FirstFights = 20;
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    Ref<SceneObject> fighter = Instantiate("average");
    fighter->SurviveSceneChange();
    fighter->Add<FightReport>();
    int fights = 0;
    std::vector<double> megabytes;
    int subscription = FightReport::Written.Add([&] {
        megabytes.push_back(static_cast<double>(mallinfo2().uordblks) / 1e6);
        ++fights;
        LoadFight();
    });
    LoadFight();
    while (fights < FirstFights) Engine::RunFrame();   // everything has been made once
    for (auto _ : state) {
        for (int i = 0; i < FramesPerHour; ++i) Engine::RunFrame();
    }
    state.counters["fights"] = fights - FirstFights;
    state.counters["MB before"] = megabytes[FirstFights - 1];
    state.counters["MB grown"] = megabytes.back() - megabytes[FirstFights - 1];
    FightReport::Written.Remove(subscription);
    for (SceneObject* root : Scenes::AllRoots()) root->Destroy();   // the others measure without it
    Engine::RunFrame();
}
BENCHMARK(HourOfFights)->Iterations(1)->Unit(benchmark::kSecond);

}   // namespace
