/*
 * Spawns its first enemies at start, then one more a second after a unit's despawn message comes
 * over the bus.
 */
#include "yard/YardSpawner.h"

#include "core/util/MessageBus.h"
#include "engine/Random.h"
#include "engine/Timers.h"
#include "units/enemies/EnemyBase.h"
#include "units/enemies/EnemyFactory.h"
#include "units/enemies/SimpleMovementAIBase.h"

REGISTER_COMPONENT(YardSpawner) {
    Field("enemies", &YardSpawner::enemies);
    Field("count", &YardSpawner::count);
    Field("distance", &YardSpawner::distance);
    Field("target", &YardSpawner::target);
}

void YardSpawner::OnStart() {
    // The handler ignores which unit it was, so the despawn of one not made here also brings a new
    // enemy.
    MessageBus::Of<Ref<UnitBase>>("UnitEvent_AnyUnitDespawn").Add(this, [this](Ref<UnitBase>) {
        Timers::After(
            1, [this] { SpawnOne(); }, this);
    });
    for (int i = 0; i < count; ++i) SpawnOne();
}

void YardSpawner::SpawnOne() {
    // The place lies on a circle of radius distance around the origin, wherever the target stands.
    Vec3 place = AngleAxis(Random::Range(0.0f, 360.0f), Up) * Forward * distance;
    Ref<SceneObject> made =
        EnemyFactory::SpawnEnemy(Random::Pick(enemies), place, target->Position() - place);
    if (!made) return;
    Ref<EnemyBase> unit = made->Get<EnemyBase>();
    unit->Revive(1);
    unit->Spawn();
    made->Get<SimpleMovementAIBase>()->FindTarget(target);
}
