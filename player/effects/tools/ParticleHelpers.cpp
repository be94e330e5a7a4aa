#include "player/effects/tools/ParticleHelpers.h"

#include "engine/effects/lines/Trail.h"
#include "engine/effects/particles/ParticleSystem.h"

REGISTER_COMPONENT(EffectParticleAnimationHelper) {}
REGISTER_COMPONENT(RePlayParticlesOnDisable) {}
REGISTER_COMPONENT(KeepParticleRotationWithTransofrm) {
    Field("particles", &KeepParticleRotationWithTransofrm::ControlParticle);
    Field("target", &KeepParticleRotationWithTransofrm::Target);
}
REGISTER_COMPONENT(TrailEmitStateFollower) { Field("trail", &TrailEmitStateFollower::parentTrail); }
REGISTER_COMPONENT(ParticleColorControlComponent) {
    Field("color", &ParticleColorControlComponent::ParticleColor);
    Operation("ChangeColor", &ParticleColorControlComponent::ChangeColor);
    Operation("ApplyColor", &ParticleColorControlComponent::ApplyColor);
}

void EffectParticleAnimationHelper::OnStart() {
    Ref<EffectBase> effect = Get<EffectBase>();
    if (!effect) return Destroy();
    looping = object->GetAllBelow<ParticleSystem>();
    std::erase_if(looping, [](const Ref<ParticleSystem>& system) { return !system->loops; });
    effect->OnEffectEvent.Add(this, &EffectParticleAnimationHelper::OnEffectEvent);
}

void EffectParticleAnimationHelper::OnEffectEvent(EffectBase::EffectEventType event) {
    for (const Ref<ParticleSystem>& system : looping)
        system->loops = event != EffectBase::EffectEventType::Death;
}

void RePlayParticlesOnDisable::OnDisable() {
    if (IsDestroyed() || IsEnabled()) return;   // it is the object that goes
    SetEnabled(true);
    for (const Ref<ParticleSystem>& system : object->GetAllBelow<ParticleSystem>()) system->Restart();
}

void KeepParticleRotationWithTransofrm::OnUpdate() {
    ControlParticle->rotation.y = Target->Parent()->Euler().y;
}

void TrailEmitStateFollower::OnUpdate() { Get<Trail>()->emitting = parentTrail->emitting; }

void ParticleColorControlComponent::ChangeColor(const Color& color) {
    ParticleColor = color;
    ApplyColor();
}

void ParticleColorControlComponent::ApplyColor() {
    for (const Ref<ParticleSystem>& system : object->GetAllBelow<ParticleSystem>())
        system->color = ParticleColor;
}
