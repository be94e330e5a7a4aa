#include "player/effects/EffectFactory.h"

#include "core/templates/PoolRepertory.h"

Ref<EffectBase> EffectFactory::CreateEffect(const std::string& effectName, bool autoBirth) {
    Ref<Pool> pool = PoolRepertory::EffectPool();
    if (!pool || !pool->HasTemplate(effectName)) return nullptr;
    Ref<EffectBase> effect = pool->Spawn<EffectBase>(effectName, pool->Position());
    if (effect && autoBirth) effect->Birth();
    return effect;
}
