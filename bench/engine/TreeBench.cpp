#include "engine/Engine.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/Systems.h"
#include "engine/trees/BehaviourTree.h"

#include <benchmark/benchmark.h>

namespace {

class Thinker : public Component {
public:
    float health = 1;
    void Slash() {}
};
REGISTER_COMPONENT(Thinker) {
    Field("Health", &Thinker::health);
    Operation("Slash", &Thinker::Slash);
}

// Budget: dozens of trees run at once, in well under a tenth of a millisecond.
void FiftyTrees(benchmark::State& state) {
    std::string assets = AssetFolder();
    SetAssetFolder("bench/assets");
    Ref<SceneObject> root = SceneObject::New("Root");
    Ref<SceneObject> player = SceneObject::New("Player", root);
    for (int i = 0; i < 50; ++i) {
        Ref<SceneObject> object = SceneObject::New("Thinker", root);
        object->SetPosition({i + 2, 0, 0});
        object->Add<Thinker>();
        Ref<BehaviourTree> tree = object->Add<BehaviourTree>();
        tree->SetTree("Troll");
        tree->SetVariable("player", player);
    }
    Engine::RunFrame();
    for (auto _ : state) {
        Time::Advance(1.0 / 60);
        BehaviourTrees::Update();
        BehaviourTrees::LateUpdate();
    }
    root->Destroy();
    Engine::RunFrame();
    SetAssetFolder(assets);
}
BENCHMARK(FiftyTrees)->Unit(benchmark::kMicrosecond);

}   // namespace
