#include "units/damage/CollisionPointEffectController.h"

#include "engine/physics/Physics.h"

REGISTER_COMPONENT(CollisionPointEffectController) {
    Field("layers", &CollisionPointEffectController::layerMask);
    Field("effect", &CollisionPointEffectController::effectGO);
    Field("offset", &CollisionPointEffectController::offset);
}

void CollisionPointEffectController::OnStep() {
    constexpr float Reach = 100;
    if (!effectGO) return;
    RayHit hit = Physics::Raycast(Position(), object->Forward(), Reach, layerMask);
    effectGO->SetActive(bool(hit));
    if (hit) effectGO->SetPosition(hit.point + Up * offset);
}

void CollisionPointEffectController::OnDisable() {
    if (effectGO) effectGO->SetActive(false);
}
