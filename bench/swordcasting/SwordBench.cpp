// Budgets: a full sword is baked in 2 ms and drawn in a handful of calls; the workshop opens in 50 ms with
// everything owned.
#include "core/save/CurrentPlot.h"
#include "engine/Engine.h"
#include "engine/Templates.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/Sword.h"
#include "swordcasting/sword/SwordLayout.h"
#include "swordcasting/sword/SwordMesh.h"

#include <benchmark/benchmark.h>

namespace {

// Every cell is filled, with all kinds of blocks in turn.
SwordData SwordOfAllBlocks() {
    std::vector<int> kinds = ItemRepertory::GetItemIds(ItemType::SwordBlock);
    std::erase(kinds, Sword::PLACE_HOLDER_ID);
    SwordData sword;
    for (SwordPartType type : SwordPartTypes) {
        Size size = SwordLayout::FullSize(type);
        for (int i = 0; i < size.length * size.width; ++i) {
            sword[type].blockInfos.push_back(
                {kinds[static_cast<size_t>(i) % kinds.size()], {i % size.length, i / size.length}});
        }
    }
    SwordLayout::Combine(sword, SwordCastingMode::SwordBlock);
    return sword;
}

void BakeFullSword(benchmark::State& state) {
    SwordData sword = SwordOfAllBlocks();
    SwordMesh baked;
    for (auto _ : state) baked = SwordMesh::OfSword(sword);
    state.counters["draw_calls"] = static_cast<double>(baked.mesh->Parts().size());
    state.counters["triangles"] = static_cast<double>(baked.mesh->Indices().size() / 3);
}
BENCHMARK(BakeFullSword)->Unit(benchmark::kMillisecond);

// For the first time in a scene, up to the end of its first frame; with the normal sword, or a full freestyle one.
void OpenWorkshop(benchmark::State& state) {
    EngineSettings settings = Engine::Settings();
    Instantiate("Services");
    GameSaveDataManager::Instance().CreateNewSaveData(0);
    CurrentPlot().SetStoryPlotIndex(25);
    CurrentPlot().firstTimeOpenSwordCastingSystem = CurrentPlot().firstTimeOpenFansSystem = false;
    CurrentPlot().isFreestyleSword = state.range(0) == 1;
    Sword::tempFreestyleSwordDataJson = SwordOfAllBlocks().ToJson();
    BackpackData::Instance().GenerateSwordTestData();
    for (auto _ : state) {
        state.PauseTiming();
        Ref<SceneObject> app = Instantiate("KorvaleSystem");
        KorvaleSystem::Open(KorvaleSystemTab::System, false);
        Engine::RunFrame();
        state.ResumeTiming();
        KorvaleSystem::Open(KorvaleSystemTab::Weapon, false);
        Engine::RunFrame();
        state.PauseTiming();
        app->Destroy();
        Engine::RunFrame();
        state.ResumeTiming();
    }
    Engine::Stop();
    Engine::Start(settings);
}
BENCHMARK(OpenWorkshop)->Arg(0)->Arg(1)->Iterations(20)->Unit(benchmark::kMillisecond);

}   // namespace
