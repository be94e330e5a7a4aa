#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "engine/graphics/Quality.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>

// A whole frame of 1280 x 720 with an arena, two bodies of 20 parts each, shadows and an audience, at each
// quality level (-1: none chosen).
static void DrawGallery(benchmark::State& state) {
    EngineSettings before = Engine::Settings(), settings = before;
    Engine::Stop();
    settings.draw = true;
    Engine::Start(settings);
    Quality::SetLevel(static_cast<int>(state.range(0)));
    Scenes::Load("Gallery");
    for (int i = 0; i < 5; ++i) Engine::RunFrame();
    glFinish();
    double best = 1e9;   // tells more than the mean on a machine that others use too
    for (auto _ : state) {
        auto start = std::chrono::steady_clock::now();
        Engine::RunFrame();
        glFinish();
        std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
        best = std::min(best, passed.count());
    }
    state.counters["best_ms"] = best;
    Quality::SetLevel(Quality::None);
    Engine::Stop();
    Engine::Start(before);
}
BENCHMARK(DrawGallery)
    ->DenseRange(-1, 4)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
