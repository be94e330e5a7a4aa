#pragma once

#include "engine/Component.h"

// Throws things so that they come down on a point. They get a body if they have none.
namespace ParabolaMovementUtil {

void MoveByTime(Ref<SceneObject> self, const Vec3& startPosition, const Vec3& targetPosition, float time,
                bool freezeRotation);
// With a speed over the ground.
void MoveBySpeed(Ref<SceneObject> self, const Vec3& startPosition, const Vec3& targetPosition, float speed,
                 bool freezeRotation);

}   // namespace ParabolaMovementUtil
