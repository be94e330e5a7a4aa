/*
 * Measures building the walkable surface and moving agents on it. Both benchmarks make an Arena of
 * their own, whose colliders are triangle meshes from Column, and its destructor clears it away
 * before the next one. The first builds the surface again and again from unchanged colliders; the
 * second times only the navigation update, with new destinations now and then.
 */
#include "engine/Engine.h"
#include "engine/navigation/Agent.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/physics/MeshCollider.h"
#include "engine/runtime/Systems.h"

#include <benchmark/benchmark.h>

namespace {

// An upright column with as many corners as it is made with; four make a turned box.
std::vector<Vec3> Column(float radius, float height, int sides) {
    std::vector<Vec3> corners;
    auto edge = [&](int i, float y) {
        float angle = TwoPi * static_cast<float>(i) / static_cast<float>(sides);
        return Vec3(std::cos(angle) * radius, y * height / 2, std::sin(angle) * radius);
    };
    for (int i = 0; i < sides; ++i) {
        Vec3 a = edge(i, 1), b = edge(i + 1, 1), c = edge(i, -1), d = edge(i + 1, -1);
        // Three triangles a side: one of the lid, which meets in the middle of the top, and two of
        // the wall. There is no underside. The disc's 48 sides make 144 triangles.
        corners.insert(corners.end(), {a, b, Up * height * 0.5f, c, d, a, d, b, a});
    }
    return corners;
}

// A disc of radius 21 with a dozen pillars.
class Arena {
public:
    Arena() {
        // The disc is 1 high with its middle at -0.5, so its top lies at 0. The pillars are 3 high
        // around 1.5 and so stand on it, with 4 to 15 sides.
        Add({0, -0.5f, 0}, 21, 1, 48);
        for (int i = 0; i < 12; ++i) {
            float angle = TwoPi * static_cast<float>(i) / 12;
            Add({std::cos(angle) * 12, 1.5f, std::sin(angle) * 12}, 1, 3, 4 + i);
        }
        surface = SceneObject::New("Surface", root)->Add<WalkableSurface>();
    }
    ~Arena() {
        root->Destroy();
        Engine::RunFrame();
    }
    void Add(const Vec3& place, float radius, float height, int sides) {
        Ref<SceneObject> object = SceneObject::New("Column", root);
        object->SetPosition(place);
        object->Add<MeshCollider>()->SetTriangles(Column(radius, height, sides));
    }

    // Initialized before the constructor's body runs, which is why Add can already use it there.
    Ref<SceneObject> root = SceneObject::New("Arena");
    Ref<WalkableSurface> surface;
};

// Budget: a few milliseconds, since it happens in the middle of a fight.
void RebuildArena(benchmark::State& state) {
    Arena arena;
    for (auto _ : state) arena.surface->Build();
}
BENCHMARK(RebuildArena)->Unit(benchmark::kMillisecond);

void WalkHundredAgents(benchmark::State& state) {
    Arena arena;
    std::vector<Ref<Agent>> agents;
    for (int i = 0; i < 100; ++i) {
        Ref<SceneObject> object = SceneObject::New("Walker", arena.root);
        // Whole-number division makes a grid of ten by ten, two units apart, from -9 to 9. Walker
        // 37 stands at x = 3 * 2 - 9 = -3 and z = 7 * 2 - 9 = 5.
        object->SetPosition({i / 10 * 2 - 9, 0, i % 10 * 2 - 9});
        agents.push_back(object->Add<Agent>());
    }
    Engine::RunFrame();
    int frame = 0;
    for (auto _ : state) {
        if (frame++ % 30 == 0) {
            // Sends each agent through the middle to the other side, a fifth further out, so that
            // they get in each other's way. From (9, 0, 9) it goes to (-10.8, 0, -10.8), about
            // 15.3 from the middle and still on the disc.
            for (auto& agent : agents) agent->SetDestination(-agent->Position() * 1.2f);
        }
        Navigation::Update();
    }
}
BENCHMARK(WalkHundredAgents)->Unit(benchmark::kMicrosecond);

}   // namespace
