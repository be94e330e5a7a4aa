#include "units/movement/ParabolaMovementUtil.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

#include <algorithm>

namespace ParabolaMovementUtil {

void MoveByTime(Ref<SceneObject> self, const Vec3& startPosition, const Vec3& targetPosition, float time,
                bool freezeRotation) {
    self->SetPosition(startPosition);
    Ref<Body> body = self->GetOrAdd<Body>();
    body->freezePosition = NoAxes;
    body->freezeRotation = freezeRotation ? AllAxes : NoAxes;
    body->isKinematic = false;
    body->velocity = Physics::ThrowVelocity(startPosition, targetPosition, time);
}

void MoveBySpeed(Ref<SceneObject> self, const Vec3& startPosition, const Vec3& targetPosition, float speed,
                 bool freezeRotation) {
    constexpr float Shortest = 0.1f;   // seconds; straight down it would shoot through everything in one step
    float time = std::max(Length(Flat(targetPosition - startPosition)) / speed, Shortest);
    MoveByTime(self, startPosition, targetPosition, time, freezeRotation);
}

}   // namespace ParabolaMovementUtil
