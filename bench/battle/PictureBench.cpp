#include "core/startup/SceneSwitchManager.h"
#include "devtools/PracticeBattle.h"
#include "engine/Engine.h"
#include "engine/Templates.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Quality.h"

#include <benchmark/benchmark.h>
#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include <chrono>
#include <cstdlib>

namespace {

// What a frame asks of the graphics card, counted on the way to it.
struct Work {
    double calls = 0, triangles = 0, uploaded = 0;   // bytes
};
Work work;
decltype(epoxy_glDrawElementsInstanced) drawElements;
decltype(epoxy_glDrawArraysInstanced) drawArrays;
decltype(epoxy_glBufferData) bufferData;

void CountWork() {
    auto find = [](auto& function, const char* name) {
        function = reinterpret_cast<std::remove_reference_t<decltype(function)>>(eglGetProcAddress(name));
    };
    find(drawElements, "glDrawElementsInstanced");
    find(drawArrays, "glDrawArraysInstanced");
    find(bufferData, "glBufferData");
    epoxy_glDrawElementsInstanced = [](GLenum mode, GLsizei count, GLenum type, const void* indices,
                                       GLsizei copies) {
        ++work.calls;
        work.triangles += count / 3.0 * copies;
        drawElements(mode, count, type, indices, copies);
    };
    epoxy_glDrawArraysInstanced = [](GLenum mode, GLint first, GLsizei count, GLsizei copies) {
        ++work.calls;
        work.triangles += (count - 2.0) * copies;
        drawArrays(mode, first, count, copies);
    };
    epoxy_glBufferData = [](GLenum target, GLsizeiptr size, const void* data, GLenum usage) {
        work.uploaded += static_cast<double>(size);
        bufferData(target, size, data, usage);
    };
}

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
    CountWork();
    LoadFight(1);
    auto run = [](int frames) {
        Graphics::SetScreenWanted(false);
        for (int i = 0; i < frames; ++i) Engine::RunFrame();
        Graphics::SetScreenWanted(true);
    };
    run(400);                                              // the opening show
    Quality::SetLevel(static_cast<int>(state.range(0)));   // the game has chosen its own by now
    Engine::RunFrame();
    glFinish();
    work = {};
    double best = 1e9;   // tells more than the mean on a machine that others use too
    for (auto _ : state) {
        state.PauseTiming();
        run(11);
        state.ResumeTiming();
        auto start = std::chrono::steady_clock::now();
        Engine::RunFrame();
        glFinish();
        std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
        best = std::min(best, passed.count());
    }
    auto frames = static_cast<double>(state.iterations());
    state.counters["best_ms"] = best;
    state.counters["calls"] = work.calls / frames;
    state.counters["triangles"] = work.triangles / frames;
    state.counters["uploaded_kB"] = work.uploaded / frames / 1000;
    Quality::SetLevel(Quality::None);
    Engine::Stop();
    Engine::Start(before);
}
BENCHMARK(DrawFight)
    ->DenseRange(0, 4)
    ->Iterations(40)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime();
