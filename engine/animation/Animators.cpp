#include "engine/Systems.h"

namespace Animators {
void Update() {}
}   // namespace Animators
