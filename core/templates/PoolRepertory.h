#pragma once

#include "engine/Pool.h"

// The pools of the present battle. Absent in scenes without them.
namespace PoolRepertory {

inline Ref<Pool> EffectPool() { return Pool::Find("FX"); }
inline Ref<Pool> EnemyPool() { return Pool::Find("Enemy"); }
inline Ref<Pool> BulletPool() { return Pool::Find("Bullet"); }

}   // namespace PoolRepertory
