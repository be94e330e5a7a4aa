/*
 * Gives the tree system's three frame loop functions empty bodies.
 */
#include "engine/Systems.h"

namespace BehaviourTrees {
void Update() {}
void LateUpdate() {}
void Stop() {}
}   // namespace BehaviourTrees
