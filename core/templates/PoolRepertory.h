#pragma once

#include "engine/Log.h"
#include "engine/Pool.h"

// The pools of the present scene, which its "UnitServices" bring. Absent and logged in a scene without them.
namespace PoolRepertory {

inline Ref<Pool> Needed(const char* name) {
    Ref<Pool> pool = Pool::Find(name);
    if (!pool) Log::ErrorOnce(Log::Join("there is no pool '", name, "'"));
    return pool;
}
inline Ref<Pool> EffectPool() { return Needed("FX"); }
inline Ref<Pool> EnemyPool() { return Needed("Enemy"); }
inline Ref<Pool> BulletPool() { return Needed("Bullet"); }

}   // namespace PoolRepertory
