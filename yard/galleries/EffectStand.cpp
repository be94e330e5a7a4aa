/*
 * Creates an effect on its own object after a first delay, then at intervals.
 */
#include "yard/galleries/EffectStand.h"

#include "player/effects/EffectFactory.h"

REGISTER_COMPONENT(EffectStand) {
    Field("effect", &EffectStand::effect);
    Field("every", &EffectStand::every);
    Field("first", &EffectStand::first);
    Field("life", &EffectStand::life);
    Operation("Show", &EffectStand::Show);
}

// A life of 0 gets no repeat interval, as effects that are kept would pile up.
void EffectStand::OnStart() { CallLater("Show", first, life > 0 ? every : 0); }

void EffectStand::Show() {
    if (Ref<EffectBase> shown = EffectFactory::CreateEffect(effect))
        shown->SetToTarget(object, true).SetLifeTime(life);
}
