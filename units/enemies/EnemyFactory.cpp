#include "units/enemies/EnemyFactory.h"

#include "core/templates/PoolRepertory.h"
#include "core/util/MessageBus.h"
#include "units/UnitBase.h"

namespace EnemyFactory {

Ref<SceneObject> SpawnEnemy(const std::string& name, const Vec3& pos) {
    return PoolRepertory::EnemyPool()->Spawn(name, pos);
}

Ref<SceneObject> SpawnEnemy(const std::string& name, const Vec3& pos, const Vec3& faceDirection) {
    Ref<SceneObject> enemy = SpawnEnemy(name, pos);
    if (enemy) enemy->LookAt(pos + faceDirection);
    return enemy;
}

void DespawnEnemy(Ref<UnitBase> unit) {
    MessageBus::Broadcast("UnitEvent_AnyUnitDespawn", unit);
    Pool::Return(unit->object);
}

void DespawnAllEnemies() {
    if (Ref<Pool> pool = PoolRepertory::EnemyPool()) pool->ReturnAll();
}

}   // namespace EnemyFactory
