#include "engine/Systems.h"

namespace BehaviourTrees {
void Update() {}
void LateUpdate() {}
}   // namespace BehaviourTrees
