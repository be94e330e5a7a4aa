#include "units/movement/ParabolaMovementUtil.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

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
    MoveByTime(self, startPosition, targetPosition, Length(Flat(targetPosition - startPosition)) / speed,
               freezeRotation);
}

}   // namespace ParabolaMovementUtil
