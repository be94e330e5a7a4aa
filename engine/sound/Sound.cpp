#include "engine/Systems.h"

namespace Sound {
void Start(const EngineSettings&) {}
void Update() {}
void Stop() {}
}   // namespace Sound
