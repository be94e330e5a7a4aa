#include "engine/physics/Physics.h"

#include "engine/Systems.h"

namespace Physics {

void Start() {}
void Step() {}
void ReportFreshTriggers() {}
void Stop() {}

RayHit Raycast(const Vec3&, const Vec3&, float, LayerMask, Triggers) { return {}; }

}   // namespace Physics
