/*
 * Measures the systems for waits, tweens and animators without the rest of a frame. Each benchmark
 * builds its objects under one root, then moves the time on by a sixtieth of a second itself and
 * calls only the updates in question. Whole frames run just outside the timed loops, to get things
 * started or to clear them away.
 */
#include "engine/Engine.h"
#include "engine/Routine.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/Systems.h"
#include "engine/tween/Tween.h"

#include <benchmark/benchmark.h>

namespace {

constexpr double frame = 1.0 / 60;

// A billion seconds is over 31 years, so that no wait ends while it is measured and the number
// stays at 5,000.
Routine WaitLong() { co_await Seconds(1e9); }

// Budget: 1 ms a frame.
void FiveThousandWaitsAndAThousandTweens(benchmark::State& state) {
    Ref<SceneObject> root = SceneObject::New("Root");
    std::vector<RoutineHandle> waiting;
    for (int i = 0; i < 5000; ++i) waiting.push_back(Routines::Start(WaitLong()));
    for (int i = 0; i < 1000; ++i) {
        // Endless loops keep all thousand tweens at work; one that ended after its 0.7 seconds, or
        // 42 frames, would leave the rest of the run with nothing to do.
        Tween::MoveTo(SceneObject::New("Moved", root), Vec3(1, 2, 3), 0.7f).Loops(Endless, Loop::ToAndFro);
    }
    for (auto _ : state) {
        Time::Advance(frame);
        Tweens::Update();
        Routines::Update();
    }
    // The waits were started without an object, so they are stopped by their handles and not left
    // to the root's end.
    for (RoutineHandle routine : waiting) Routines::Stop(routine);
    root->Destroy();
    Engine::RunFrame();
}
BENCHMARK(FiveThousandWaitsAndAThousandTweens)->Unit(benchmark::kMicrosecond);

// A thousand animators with three parameters and a transition a second. Budget: 1 ms a frame for unseen
// ones (0); seen ones (1) also pose ten nodes each.
void AThousandAnimators(benchmark::State& state) {
    std::string assets = AssetFolder();
    SetAssetFolder("bench/assets");
    Ref<SceneObject> root = SceneObject::New("Root");
    Ref<SceneObject> eye = SceneObject::New("Eye", root);
    eye->Add<Camera>();
    // The dancers stand at z = 10. Without a turn the camera faces them; with half a turn they are
    // behind it.
    eye->SetEuler({0, state.range(0) ? 0.0f : 180.0f, 0});
    for (int i = 0; i < 1000; ++i) {
        Ref<SceneObject> dancer = SceneObject::New("Dancer", root);
        dancer->SetPosition({0, 0, 10});
        std::string name = "N0";
        // Counts the last character up from '0'. The colon follows '9' in ASCII, so the loop ends
        // after N0 to N9, which makes ten nodes.
        for (; name != "N:"; ++name.back()) SceneObject::New(name, dancer);
        dancer->Add<MeshRenderer>();
        dancer->Add<Animator>()->SetController("Dancer");
    }
    for (int i = 0; i < 100; ++i) Engine::RunFrame();
    for (auto _ : state) {
        Time::Advance(frame);
        Animators::Update();
    }
    root->Destroy();
    Engine::RunFrame();
    // The folder holds for the whole process, and later benchmarks expect the one that was set
    // before.
    SetAssetFolder(assets);
}
BENCHMARK(AThousandAnimators)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}   // namespace
