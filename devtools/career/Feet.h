#pragma once

#include "engine/Component.h"

#include <string>

// How the scripted player gets about the rest room: by the stick, around whatever stands in the way.
namespace Feet {

Routine WalkTo(Vec3 place);
// Walks up to somebody or something until the button shows over it, and presses that.
Routine Use(Ref<SceneObject> thing);
Routine Use(std::string name);   // as the scene calls it: "Lift", "Till"

}   // namespace Feet
