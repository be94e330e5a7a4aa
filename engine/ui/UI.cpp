#include "engine/Systems.h"

namespace UI {
void Start() {}
void DispatchInput() {}
void Layout() {}
void Draw() {}
void Stop() {}
}   // namespace UI
