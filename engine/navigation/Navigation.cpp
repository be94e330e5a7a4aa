#include "engine/Systems.h"

namespace Navigation {
void Start() {}
void Update() {}
void Stop() {}
}   // namespace Navigation
