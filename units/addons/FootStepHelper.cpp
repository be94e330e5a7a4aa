#include "units/addons/FootStepHelper.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"

REGISTER_COMPONENT(FootStepHelper) {
    Field("layers", &FootStepHelper::GroundLayerMask);
    Field("above", &FootStepHelper::GroundCheckRayBaseOffsetY);
    Field("distance", &FootStepHelper::GroundCheckDistance);
    Field("sound", &FootStepHelper::audioEvent);
    Field("effect", &FootStepHelper::effectGO);
    Field("extraEffects", &FootStepHelper::extraEffectFxList);
}

void FootStepHelper::OnUpdate() {
    if (groundStateKeepTimer > 0) {
        groundStateKeepTimer -= Time::StepLength;
    } else {
        Check(false);
    }
}

void FootStepHelper::Check(bool init) {
    bool wasGrounded = isGrounded;
    isGrounded = bool(Physics::Raycast(Position() + Up * GroundCheckRayBaseOffsetY, -Up,
                                       GroundCheckDistance + GroundCheckRayBaseOffsetY, GroundLayerMask));
    if (isGrounded) groundStateKeepTimer = groundStateKeepTime;
    if (!isGrounded || wasGrounded || init) return;
    Sound::Post(audioEvent, object);
    if (effectGO) EngineExtendAPI::ReActive(effectGO);
    for (const Ref<SceneObject>& effect : extraEffectFxList) {
        if (effect) EngineExtendAPI::ReActive(effect);
    }
}
