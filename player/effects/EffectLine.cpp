#include "player/effects/EffectLine.h"

#include "engine/effects/particles/ParticleSystem.h"

REGISTER_COMPONENT(EffectLine) {
    Field("LineLength", &EffectLine::LineLength);
    Field("updateParticlesRate", &EffectLine::updateParticlesRate);
}

static constexpr float AnimationTime = 0.3f;

void EffectLine::OnCreate() {
    EffectBase::OnCreate();
    LineParticle = object->GetBelow<ParticleSystem>(Which::All);
}

void EffectLine::Birth() {
    EffectBase::Birth();
    isBirthAnimation = true;
    birthAnimation.Kill();
    birthAnimation = Tween::To(this, &EffectLine::birthAnimationTimer, 1, AnimationTime)
                         .From(0)
                         .OnStep([this] { Grow(); })
                         .OnComplete([this] {
                             isBirthAnimation = false;
                             LineParticle->Play();
                         });
}

void EffectLine::Grow() {
    LineParticle->life = LineLength * birthAnimationTimer;
    LineParticle->Simulate(birthAnimationTimer);
}

void EffectLine::OnUpdate() {
    EffectBase::OnUpdate();
    if (!IsRunning()) return;
    if (!isBirthAnimation && std::abs(LineLength - LineParticle->life.to) > 0.01f) {
        LineParticle->life = LineLength * birthAnimationTimer;
        LineParticle->Stop();
        LineParticle->Play();
    }
    if (updateParticlesRate == -1 || Time::Frame() % updateParticlesRate == 0) TurnParticles();
}

void EffectLine::TurnParticles() {
    lineParticleRotation = {0, 0, -90 - object->LocalEuler().z};
    LineParticle->rotation = lineParticleRotation;
    for (Particle& particle : LineParticle->Particles()) particle.rotation = lineParticleRotation;
}

// Without the event, and in its own time.
void EffectLine::Death() {
    if (!IsRunning() || deathAnimation) return;
    LineParticle->Pause();
    deathAnimation = Tween::To(this, &EffectLine::deathAnimationTimer, 1, AnimationTime)
                         .From(0)
                         .OnStep([this] { Shrink(); })
                         .OnComplete([this] {
                             LineParticle->Play();
                             DeSpawn();
                         });
}

void EffectLine::Shrink() {
    for (Particle& particle : LineParticle->Particles()) {
        particle.size = (1 - deathAnimationTimer) * LineParticle->size.to;
    }
}

void EffectLine::DeSpawn() {
    birthAnimation.Kill();
    deathAnimation.Kill();
    EffectBase::DeSpawn();
    isBirthAnimation = false;
}
