/*
 * Turns a lamp onto a target in two steps: a tween swings it to where the target stood at the
 * call, then OnLateUpdate follows the target frame by frame.
 */
#include "arena/SpotlightController.h"

#include "engine/tween/Tween.h"

REGISTER_COMPONENT(SpotlightController) {}

void SpotlightController::LookAtPositionSmoothly(Ref<SceneObject> target) {
    constexpr float TurnTime = 0.25f;   // scaled seconds
    // Cleared first, or OnLateUpdate would go on aiming at the former target during the tween.
    lookAtTarget = nullptr;
    object->SetActive(bool(target));
    if (!target) return;
    // The lamp may be gone when the tween ends, hence the check of self.
    Tween::LookAt(object, target->Position(), TurnTime).OnComplete([self = Ref(this), target] {
        if (self) self->lookAtTarget = target;
    });
}

void SpotlightController::OnLateUpdate() {
    if (lookAtTarget) object->SetForward(lookAtTarget->Position() - object->Position());
}
