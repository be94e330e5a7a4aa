/*
 * Measures the late update of particle systems and of trails. Both benchmarks first run whole
 * frames, so that particles and trails have built up, and then time only the LateUpdate hook. That
 * hook is run for the world and not for one object, so each benchmark destroys its root and runs a
 * frame before the next one starts.
 */
#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/effects/lines/Trail.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/runtime/World.h"

#include <benchmark/benchmark.h>

namespace {

// 50 systems with 40 live particles each. Budget: 0.2 ms.
void UpdateParticles(benchmark::State& state) {
    Ref<SceneObject> root = SceneObject::New("Root");
    for (int i = 0; i < 50; ++i) {
        Ref<ParticleSystem> system = SceneObject::New("Sparks", root)->Add<ParticleSystem>();
        system->loops = true;
        system->rate = 40;
        system->speed = {1, 5};
        system->gravity = 1;
        system->drag = 1;
        system->sizeOverLife = {0, 1, 0};
    }
    // Without these frames the loop would time systems that are still nearly empty.
    for (int i = 0; i < 120; ++i) Engine::RunFrame();
    size_t particles = 0;
    for (auto& system : root->GetAllBelow<ParticleSystem>()) particles += system->Particles().size();
    // Shows whether the load is still the intended one: 50 systems with 40 particles each should
    // give about 2000.
    state.counters["particles"] = static_cast<double>(particles);
    for (auto _ : state) World::RunHook(Type::LateUpdate);
    root->Destroy();
    Engine::RunFrame();
}
BENCHMARK(UpdateParticles)->Unit(benchmark::kMicrosecond);

// The trails of 300 bullets. Budget: 0.2 ms.
void UpdateTrails(benchmark::State& state) {
    Ref<SceneObject> root = SceneObject::New("Root");
    std::vector<Ref<SceneObject>> bullets;
    for (int i = 0; i < 300; ++i) {
        bullets.push_back(SceneObject::New("Bullet", root));
        bullets.back()->Add<Trail>();
    }
    auto move = [&] {
        // A trail only grows behind something that moves, so each update is preceded by a move, in
        // the warm-up as well as in the measurement.
        for (auto& bullet : bullets) bullet->SetPosition(bullet->Position() + Forward);
    };
    for (int i = 0; i < 60; ++i) {
        move();
        Engine::RunFrame();
    }
    for (auto _ : state) {
        // Moving 300 objects is not the trails' work, so the clock stands still meanwhile.
        state.PauseTiming();
        move();
        state.ResumeTiming();
        World::RunHook(Type::LateUpdate);
    }
    root->Destroy();
    Engine::RunFrame();
}
BENCHMARK(UpdateTrails)->Unit(benchmark::kMicrosecond);

}   // namespace
