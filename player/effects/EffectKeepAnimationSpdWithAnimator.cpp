#include "player/effects/EffectKeepAnimationSpdWithAnimator.h"

#include "engine/animation/Animator.h"
#include "engine/effects/particles/ParticleSystem.h"

REGISTER_COMPONENT(EffectKeepAnimationSpdWithAnimator) {
    Field("animator", &EffectKeepAnimationSpdWithAnimator::TargetAnimator);
}

void EffectKeepAnimationSpdWithAnimator::OnUpdate() {
    Ref<ParticleSystem> particles = Get<ParticleSystem>();
    if (particles && TargetAnimator && TargetAnimator->IsRunning())
        particles->timeScale = TargetAnimator->speed;
}
