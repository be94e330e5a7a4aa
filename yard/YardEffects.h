#pragma once

#include "engine/Component.h"

#include <string>

namespace YardEffects {

// Shows an effect for some scaled seconds.
void Show(const std::string& name, const Vec3& place, float seconds = 1, Ref<SceneObject> parent = nullptr);

}   // namespace YardEffects
