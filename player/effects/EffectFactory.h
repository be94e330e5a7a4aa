#pragma once

#include "player/effects/EffectBase.h"

namespace EffectFactory {

// None when there is no effect of that name.
Ref<EffectBase> CreateEffect(const std::string& effectName, bool autoBirth = true);

}   // namespace EffectFactory
