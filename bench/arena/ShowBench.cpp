// A fight with all of its show. Budgets: without drawing 1 ms a frame with 1000 spectators, and with twice as many
// at most twice the time; drawn at the middle quality level, 300 calls and 150,000 triangles.
#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "battle/BattleManager.h"
#include "bench/DrawCounter.h"
#include "core/config/QualityManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "devtools/PracticeBattle.h"
#include "engine/Engine.h"
#include "engine/Templates.h"
#include "engine/graphics/Quality.h"
#include "player/PlayerUnit.h"
#include "props/PickablePropManager.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace {

// The stands throw for as long as too little lies about, and nobody falls.
void KeepShowGoing() {
    constexpr size_t Props = 100;
    Ref<AudienceManager> audience = AudienceManager::instance;
    if (PickablePropManager::instance->AllProps.size() < Props)
        audience->GetRandomAudience(1).front()->DropGoldToPlayer();
    PlayerUnit::Current()->SetHpPercent(1);
    BattleManager::instance->BossUnitList.front()->SetHpPercent(1);
}

void RunShow(int frames) {
    for (int i = 0; i < frames; ++i) {
        KeepShowGoing();
        DrawCounter::Skip(1);
    }
}

void StartAnew(const EngineSettings& settings) {
    Engine::Stop();
    Engine::Start(settings);
}

// Up to a quarter of a minute into the fight, in which the props gather.
void BeginShow(int spectators) {
    SceneSwitchManager::AutoInit();
    PracticeBattle{.boss = 1}.Load();
    Instantiate("practised")->SurviveSceneChange();
    while (!BattleManager::instance || !BattleManager::instance->isStarted) DrawCounter::Skip(1);
    PlayerUnit::Current()->SetRenaNumber(3);
    BattleManager::nextAudienceCount = spectators;
    QualityManager::SetQualityLevel(QualityLevel::Extreme);
    RunShow(900);
}

void CountCast(benchmark::State& state, double propsOfAllFrames) {
    state.counters["spectators"] =
        static_cast<double>(AudienceManager::instance->allAddedAudienceList.size());
    state.counters["props"] = propsOfAllFrames / static_cast<double>(state.iterations());
}

// A minute of it.
void ShowFight(benchmark::State& state) {
    EngineSettings settings = Engine::Settings();
    StartAnew(settings);
    BeginShow(static_cast<int>(state.range(0)));
    double props = 0, worst = 0;
    for (auto _ : state) {
        auto start = std::chrono::steady_clock::now();
        KeepShowGoing();
        Engine::RunFrame();
        worst = std::max(
            worst,
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
        props += static_cast<double>(PickablePropManager::instance->AllProps.size());
    }
    CountCast(state, props);
    state.counters["worst_ms"] = worst;
    StartAnew(settings);
}
BENCHMARK(ShowFight)->Arg(250)->Arg(500)->Arg(1000)->Iterations(3600)->Unit(benchmark::kMillisecond);

// Two frames of each second, for half a minute. The stands are fuller than the game fills them at this level.
void DrawShow(benchmark::State& state) {
    EngineSettings before = Engine::Settings(), settings = before;
    settings.draw = true;
    settings.width = 1200;
    settings.height = 540;
    StartAnew(settings);
    BeginShow(1000);
    Quality::SetLevel(static_cast<int>(QualityLevel::Normal));
    Engine::RunFrame();
    DrawCounter::Begin();
    double props = 0, mostCalls = 0, mostTriangles = 0;
    for (auto _ : state) {
        state.PauseTiming();
        RunShow(29);
        state.ResumeTiming();
        DrawCounter::Work earlier = DrawCounter::SoFar();
        Engine::RunFrame();
        mostCalls = std::max(mostCalls, DrawCounter::SoFar().calls - earlier.calls);
        mostTriangles = std::max(mostTriangles, DrawCounter::SoFar().triangles - earlier.triangles);
        props += static_cast<double>(PickablePropManager::instance->AllProps.size());
    }
    CountCast(state, props);
    DrawCounter::Report(state);
    state.counters["most_calls"] = mostCalls;
    state.counters["most_triangles"] = mostTriangles;
    Quality::SetLevel(Quality::None);
    StartAnew(before);
}
BENCHMARK(DrawShow)->Iterations(60)->Unit(benchmark::kMillisecond);

}   // namespace
