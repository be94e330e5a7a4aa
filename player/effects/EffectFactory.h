#pragma once

#include "player/effects/EffectBase.h"

#include <string>

namespace EffectFactory {

// None when the pool doesn't know the template.
Ref<EffectBase> CreateEffect(const std::string& effectName, bool autoBirth = true);

}   // namespace EffectFactory
