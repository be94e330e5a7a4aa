// The story fight against each boss, from its beginning to its end, without drawing. Budget: 1 ms a frame on average,
// and 5 ms for the worst one.
#include "battle/BattleManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "devtools/PracticeBattle.h"
#include "engine/Engine.h"
#include "engine/Templates.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <numeric>

namespace {

double MillisecondsOfThread() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

bool IsFightOver() { return BattleManager::instance->hasEnd; }

std::vector<double> TimeFrames(int boss) {
    constexpr size_t LongestFight = 300 * 60;
    EngineSettings settings = Engine::Settings();
    Engine::Stop();
    Engine::Start(settings);
    SceneSwitchManager::AutoInit();
    PracticeBattle{.boss = boss}.Load();
    Instantiate("showman")->SurviveSceneChange();
    while (!BattleManager::instance || !BattleManager::instance->isStarted) Engine::RunFrame();
    std::vector<double> frames;
    while (!IsFightOver() && frames.size() < LongestFight) {
        const double start = MillisecondsOfThread();
        Engine::RunFrame();
        frames.push_back(MillisecondsOfThread() - start);
    }
    Engine::Stop();
    Engine::Start(settings);
    return frames;
}

// The same fight twice, and of each frame the quicker time: what disturbs the machine seldom hits the same one again.
void BossFight(benchmark::State& state) {
    const int boss = static_cast<int>(state.range(0));
    std::vector<double> frames;
    for (auto _ : state) {
        frames = TimeFrames(boss);
        const std::vector<double> again = TimeFrames(boss);
        if (again.size() != frames.size())
            return state.SkipWithError("the fight went differently the second time");
        std::ranges::transform(frames, again, frames.begin(), std::ranges::min);
    }
    const auto worst = std::ranges::max_element(frames);
    state.counters["mean_ms"] =
        std::reduce(frames.begin(), frames.end()) / static_cast<double>(frames.size());
    state.counters["worst_ms"] = *worst;
    state.counters["worst_at_s"] = static_cast<double>(worst - frames.begin()) / 60;
}
BENCHMARK(BossFight)->DenseRange(0, 15)->Iterations(1)->Unit(benchmark::kSecond);

}   // namespace
