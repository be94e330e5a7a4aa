// A full fight without drawing: bullets in flight and small enemies after their target. It may take 2 ms a
// frame, and with half or twice as many things about half or twice as much.
#include "core/time/TimeManager.h"
#include "engine/Engine.h"
#include "engine/Pool.h"
#include "engine/Scenes.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/physics/BoxCollider.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/BulletManager.h"
#include "units/damage/DamageManager.h"
#include "units/enemies/EnemyBase.h"
#include "units/enemies/EnemyFactory.h"
#include "units/enemies/SimpleMovementAIBase.h"

#include <benchmark/benchmark.h>

namespace {

template <class T>
Ref<T> Make(const char* name) {
    return SceneObject::New(name)->Add<T>();
}

void MakePool(const char* name) {
    Ref<SceneObject> object = SceneObject::New(name);
    object->SetActive(false);
    object->Add<Pool>()->poolName = name;
    object->SetActive(true);
}

void CombatFrame(benchmark::State& state) {
    auto bullets = static_cast<int>(state.range(0)), enemies = static_cast<int>(state.range(1));
    Make<TimeManager>("Time");
    Make<DamageManager>("Damage");
    Make<BulletManager>("Bullets");
    for (const char* name : {"FX", "Bullet", "Enemy"}) MakePool(name);
    Ref<BoxCollider> floor = Make<BoxCollider>("Ground");
    floor->SetSize({100, 1, 100});
    floor->object->SetPosition({0, -0.5f, 0});
    floor->object->SetLayer(Layers::Number("Ground"));
    floor->object->Add<WalkableSurface>()->size = {60, 4, 60};

    Ref<UnitBase> target = Make<UnitBase>("Target");
    target->SetUnitForce(UnitForce::Player);
    target->ResetDefaultStatus(1000000, 10);
    Engine::RunFrame();
    for (int i = 0; i < enemies; ++i) {
        float distance = 8 + static_cast<float>(i % 12);
        Vec3 place = AngleAxis(static_cast<float>(i) * 137.5f, Up) * Forward * distance;
        Ref<SceneObject> made = EnemyFactory::SpawnEnemy("ScrapRobot", place, -place);
        made->Get<EnemyBase>()->Revive(1);
        made->Get<EnemyBase>()->Spawn();
        made->Get<SimpleMovementAIBase>()->FindTarget(target);
    }
    int shot = 0;
    auto keepShooting = [&] {
        // They circle high enough to strike nobody, as they would fly past most of the time.
        while (static_cast<int>(BulletManager::instance->RunningBulletList.size()) + shot < bullets) {
            Quat turn = AngleAxis(static_cast<float>(++shot) * 47.3f, Up);
            Ref<BulletBase> bullet = BulletManager::CreateBullet("EnergyBolt", {0, 4, 0}, turn);
            bullet->SetLifeTime(2).SetBaseSpeed(15);
            bullet->SetIn(target, turn * Forward);
        }
        shot = 0;
    };
    for (int i = 0; i < 30; ++i) {
        keepShooting();
        Engine::RunFrame();
    }
    for (auto _ : state) {
        state.PauseTiming();
        keepShooting();
        state.ResumeTiming();
        Engine::RunFrame();
    }
    state.counters["bullets"] = static_cast<double>(BulletManager::instance->RunningBulletList.size());
    for (SceneObject* root : std::vector<SceneObject*>(Scenes::Active()->roots)) root->Destroy();
    Engine::RunFrame();
}
BENCHMARK(CombatFrame)
    ->ArgsProduct({{0, 200}, {0, 50}})
    ->Args({100, 25})
    ->Args({400, 100})
    ->Unit(benchmark::kMillisecond);

}   // namespace
