#include "engine/Engine.h"

#include <benchmark/benchmark.h>

// One engine for all measurements, without window, pictures and sound.
int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    EngineSettings settings;
    settings.window = false;
    settings.draw = false;
    settings.fixedFrameTime = 1.0 / 60;
    settings.seed = 1;
    if (!Engine::Start(settings)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    Engine::Stop();
}
