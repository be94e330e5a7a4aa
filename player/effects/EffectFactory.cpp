#include "player/effects/EffectFactory.h"

#include "engine/Templates.h"

Ref<EffectBase> EffectFactory::CreateEffect(const std::string& effectName, bool) {
    return Templates::Has(effectName) ? Instantiate<EffectBase>(effectName) : nullptr;
}
