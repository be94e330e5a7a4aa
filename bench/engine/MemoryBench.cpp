#include "engine/Engine.h"
#include "engine/Scenes.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

namespace {

void RunFrames(int count) {
    for (int i = 0; i < count; ++i) Engine::RunFrame();
}

double MegabytesInUse() { return static_cast<double>(mallinfo2().uordblks) / 1e6; }

// Budget: no growth after 10,000 scene seconds of the training yard.
void TrainingYardMemory(benchmark::State& state) {
    constexpr int FramesPerSecond = 60;
    Scenes::Load("TrainingYard");
    RunFrames(100 * FramesPerSecond);   // everything has been made once
    double before = MegabytesInUse();
    for (auto _ : state) RunFrames(9900 * FramesPerSecond);
    state.counters["MB before"] = before;
    for (SceneObject* root : Scenes::AllRoots()) root->Destroy();   // the others measure without it
    RunFrames(1);
    state.counters["MB grown"] = MegabytesInUse() - before;
}
BENCHMARK(TrainingYardMemory)->Iterations(1)->Unit(benchmark::kSecond);

}   // namespace
