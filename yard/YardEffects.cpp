#include "yard/YardEffects.h"

#include "engine/Pool.h"
#include "engine/Timers.h"

void YardEffects::Show(const std::string& name, const Vec3& place, float seconds, Ref<SceneObject> parent) {
    Ref<Pool> pool = Pool::Find("FX");
    if (!pool) return;
    Ref<SceneObject> effect = pool->Spawn(name, place, NoRotation, parent);
    Timers::After(seconds, [effect] { Pool::Return(effect); }, effect);
}
