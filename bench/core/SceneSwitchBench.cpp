#include "core/startup/SceneSwitchManager.h"
#include "engine/Engine.h"
#include "engine/Scenes.h"

#include <benchmark/benchmark.h>

// The work of a whole scene change; its fixed waits pass as fast as frames can be counted here. Budget:
// 300 ms.
static void ChangeScene(benchmark::State& state) {
    SceneSwitchManager::AutoInit();
    Scenes::Load("HomeScene");
    Engine::RunFrame();
    for (auto _ : state) {
        bool isHome = Scenes::ActiveName() == "HomeScene";
        SceneSwitchManager::LoadScene(isHome ? SceneType::RestScene : SceneType::HomeScene);
        while (SceneSwitchManager::IsLoadingScene()) Engine::RunFrame();
    }
    for (SceneObject* root : Scenes::AllRoots()) root->Destroy();   // the others measure without it
    Engine::RunFrame();
}
BENCHMARK(ChangeScene)->Unit(benchmark::kMillisecond);
