#include "bench/DrawCounter.h"
#include "core/startup/SceneSwitchManager.h"
#include "devtools/PracticeBattle.h"
#include "engine/Engine.h"
#include "engine/Templates.h"
#include "engine/graphics/Quality.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <chrono>
#include <cstdlib>

namespace {

void LoadFight(int boss) {
    SceneSwitchManager::AutoInit();
    PracticeBattle{.boss = boss}.Load();
    Instantiate("practised")->SurviveSceneChange();
}

}   // namespace

// Frames of 1200 x 540 out of the same fight, one every fifth of a second, at each quality level. GAME_ASSETS
// names other assets to compare with.
static void DrawFight(benchmark::State& state) {
    EngineSettings before = Engine::Settings(), settings = before;
    Engine::Stop();
    settings.draw = true;
    settings.width = 1200;
    settings.height = 540;
    if (const char* assets = std::getenv("GAME_ASSETS")) settings.assetFolder = assets;
    Engine::Start(settings);
    LoadFight(1);
    DrawCounter::Skip(400);                                // the opening show
    Quality::SetLevel(static_cast<int>(state.range(0)));   // the game has chosen its own by now
    Engine::RunFrame();
    glFinish();
    DrawCounter::Begin();
    double best = 1e9;   // tells more than the mean on a machine that others use too
    for (auto _ : state) {
        state.PauseTiming();
        DrawCounter::Skip(11);
        state.ResumeTiming();
        auto start = std::chrono::steady_clock::now();
        Engine::RunFrame();
        glFinish();
        std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
        best = std::min(best, passed.count());
    }
    state.counters["best_ms"] = best;
    DrawCounter::Report(state);
    Quality::SetLevel(Quality::None);
    Engine::Stop();
    Engine::Start(before);
}
BENCHMARK(DrawFight)
    ->DenseRange(0, 4)
    ->Iterations(40)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime();
