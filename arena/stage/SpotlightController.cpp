#include "arena/stage/SpotlightController.h"

#include "engine/Random.h"
#include "engine/graphics/light/Light.h"

REGISTER_COMPONENT(SpotlightController) {
    Field("lookAtTarget", &SpotlightController::lookAtTarget);
    Operation("LookAtPositionSmoothly", &SpotlightController::LookAtPositionSmoothly);
    Operation("StartRandomRotate", &SpotlightController::StartRandomRotate);
    Operation("StopRandomRotate", &SpotlightController::StopRandomRotate);
    Operation("SetLightColor", &SpotlightController::SetLightColor);
    Operation("Reset", &SpotlightController::Reset);
}

Color SpotlightController::LightColor() const { return Get<Light>()->color; }
void SpotlightController::SetLightColor(const Color& color) { Get<Light>()->color = color; }

void SpotlightController::Reset() {
    lookAtTarget = nullptr;
    SetLightColor(m_OriginLightColor);
}

void SpotlightController::StartRandomRotate(float duration) {
    lookAtTarget = nullptr;
    StopRandomRotate();
    Shake wobble{.strength = 90,
                 .vibrato = static_cast<float>(Random::Range(1, 3)),
                 .randomness = static_cast<float>(Random::Range(90, 180)),
                 .fadeOut = false};
    m_RandomRotateTweener = Tween::ShakeRotation(object, duration, wobble);
}

void SpotlightController::LookAtPositionSmoothly(Ref<SceneObject> target) {
    constexpr float TurnTime = 0.25f;   // scaled seconds
    lookAtTarget = nullptr;
    object->SetActive(bool(target));
    turn.Kill();
    if (!target) return object->LookAt(Zero, Forward);
    turn = Tween::LookAt(object, target->Position(), TurnTime).OnComplete([self = Ref(this), target] {
        if (self) self->lookAtTarget = target;
    });
}

void SpotlightController::OnLateUpdate() {
    if (lookAtTarget) object->SetForward(lookAtTarget->Position() - object->Position());
}
