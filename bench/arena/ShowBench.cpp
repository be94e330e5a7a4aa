// A fight with all of its show, without drawing. Budget: 1 ms a frame with 1000 spectators, and with twice as many
// at most twice the time.
#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "battle/BattleManager.h"
#include "core/config/QualityManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "devtools/PracticeBattle.h"
#include "engine/Engine.h"
#include "engine/Templates.h"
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

// A minute of it, after a quarter of one in which the props gather.
void ShowFight(benchmark::State& state) {
    EngineSettings settings = Engine::Settings();
    Engine::Stop();
    Engine::Start(settings);
    SceneSwitchManager::AutoInit();
    PracticeBattle{.boss = 1}.Load();
    Instantiate("practised")->SurviveSceneChange();
    while (!BattleManager::instance || !BattleManager::instance->isStarted) Engine::RunFrame();
    PlayerUnit::Current()->SetRenaNumber(3);
    BattleManager::nextAudienceCount = static_cast<int>(state.range(0));
    QualityManager::SetQualityLevel(QualityLevel::Extreme);
    for (int i = 0; i < 900; ++i) KeepShowGoing(), Engine::RunFrame();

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
    state.counters["spectators"] =
        static_cast<double>(AudienceManager::instance->allAddedAudienceList.size());
    state.counters["props"] = props / static_cast<double>(state.iterations());
    state.counters["worst_ms"] = worst;
    Engine::Stop();
    Engine::Start(settings);
}
BENCHMARK(ShowFight)->Arg(250)->Arg(500)->Arg(1000)->Iterations(3600)->Unit(benchmark::kMillisecond);

}   // namespace
