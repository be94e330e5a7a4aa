#pragma once

#include "engine/Component.h"

class CapsuleCollider;

// For developers: writes into the log what stands between a body and a place.
namespace MovementCheckTools {

// Always true.
bool CheckPathToTarget(Ref<CapsuleCollider> collider, const Vec3& targetPosition, float offsetY);

}   // namespace MovementCheckTools
