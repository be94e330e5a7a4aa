#include "engine/Engine.h"
#include "engine/Log.h"

#include <benchmark/benchmark.h>

#include <cstdio>

// One engine for all measurements, without window, pictures and sound.
int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    // Only faults stand between the figures.
    Log::SetPrinted(false);
    Log::Subscribe([](const Log::Line& line) {
        if (line.kind == Log::Kind::Error || line.kind == Log::Kind::Exception)
            std::fprintf(stderr, "%s\n", line.message.c_str());
    });
    EngineSettings settings;
    settings.window = false;
    settings.draw = false;
    settings.fixedFrameTime = 1.0 / 60;
    settings.seed = 1;
    if (!Engine::Start(settings)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    Engine::Stop();
}
