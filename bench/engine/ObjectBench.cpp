/*
 * Compares the cost of updating components through the world's hook with plain virtual calls, and
 * measures making and destroying copies. Plain and Busy do the same Work and exist in the same
 * number, so the difference between the first two results is what the component layer adds. The
 * third copies a small tree of Busy objects and frees the copies again.
 */
#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Templates.h"
#include "engine/runtime/World.h"

#include <benchmark/benchmark.h>

namespace {

// What a small component does in a frame, with and without the layer.
struct Work {
    float angle = 0;
    // Cheap work that still depends on the call before it. The angle rises in steps of 1.5 to
    // 361.5, the first value above 360, and then starts again from 0.
    void Do() { angle = angle > 360 ? 0 : angle + 1.5f; }
};

class PlainBase {
public:
    virtual ~PlainBase() = default;
    virtual void Update() = 0;
};
class Plain : public PlainBase {
public:
    void Update() override { work.Do(); }
    Work work;
};

class Busy : public Component {
public:
    void OnUpdate() override { work.Do(); }
    Work work;
};

constexpr int Count = 10000;

void UpdateHooksPlain(benchmark::State& state) {
    std::vector<std::unique_ptr<PlainBase>> items;
    // Each item is allocated by itself and called through its base, so that the baseline also pays
    // for following pointers and for virtual calls.
    for (int i = 0; i < Count; ++i) items.push_back(std::make_unique<Plain>());
    for (auto _ : state) {
        for (auto& item : items) item->Update();
    }
}
BENCHMARK(UpdateHooksPlain)->Unit(benchmark::kMicrosecond);

void UpdateHooksComponents(benchmark::State& state) {
    Slab::Tidy();   // as after a scene change
    Ref<SceneObject> root = SceneObject::New("Root");
    for (int i = 0; i < Count; ++i) SceneObject::New("Busy", root)->Add<Busy>();
    // One whole frame first, so that what new components need once is not timed.
    Engine::RunFrame();
    for (auto _ : state) World::RunHook(Type::Update);
    root->Destroy();
    Engine::RunFrame();
}
BENCHMARK(UpdateHooksComponents)->Unit(benchmark::kMicrosecond);

// Budget: 5 ms for 1,000 instances of 5 objects.
void MakeAndDestroyInstances(benchmark::State& state) {
    Ref<SceneObject> original = SceneObject::New("Original");
    // Four parts and the original itself make five objects with a Busy each, so a round makes and
    // frees 5,000 of both.
    for (int i = 0; i < 4; ++i) SceneObject::New("Part", original)->Add<Busy>();
    original->Add<Busy>();
    for (auto _ : state) {
        std::vector<Ref<SceneObject>> made;
        for (int i = 0; i < 1000; ++i) made.push_back(Instantiate(original, Vec3(1, 2, 3)));
        for (auto& object : made) object->Destroy();
        // Freeing belongs to the measured cost, and it keeps one round's objects from piling up in
        // the next.
        World::FreeDestroyed();
    }
    original->Destroy();
    World::FreeDestroyed();
}
BENCHMARK(MakeAndDestroyInstances)->Unit(benchmark::kMillisecond);

}   // namespace
