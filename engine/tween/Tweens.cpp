#include "engine/Systems.h"

namespace Tweens {
void Update() {}
void Stop() {}
}   // namespace Tweens
