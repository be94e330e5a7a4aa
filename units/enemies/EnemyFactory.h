#pragma once

#include "engine/Component.h"

#include <string>

class UnitBase;

// The door to the pool of small enemies. Absent for an unknown template.
namespace EnemyFactory {

Ref<SceneObject> SpawnEnemy(const std::string& name, const Vec3& pos);
Ref<SceneObject> SpawnEnemy(const std::string& name, const Vec3& pos, const Vec3& faceDirection);
void DespawnEnemy(Ref<UnitBase> unit);
void DespawnAllEnemies();   // without a word to anybody

}   // namespace EnemyFactory
