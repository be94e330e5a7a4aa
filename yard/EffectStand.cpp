#include "yard/EffectStand.h"

#include "engine/Pool.h"
#include "engine/Timers.h"

REGISTER_COMPONENT(EffectStand) {
    Field("effect", &EffectStand::effect);
    Field("every", &EffectStand::every);
    Field("first", &EffectStand::first);
    Field("life", &EffectStand::life);
    Operation("Show", &EffectStand::Show);
}

void EffectStand::OnStart() { CallLater("Show", first, life > 0 ? every : 0); }

void EffectStand::Show() {
    Ref<Pool> pool = Pool::Find("FX");
    Ref<SceneObject> shown = pool ? pool->Spawn(effect, Position(), object->Rotation(), object) : nullptr;
    if (shown && life > 0) Timers::After(life, [shown] { Pool::Return(shown); });
}
