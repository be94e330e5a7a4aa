#include "engine/Systems.h"

namespace Cameras {
void Update() {}
}   // namespace Cameras
