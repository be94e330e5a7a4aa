#pragma once

#include "engine/tween/Tween.h"
#include "player/effects/EffectBase.h"

class ParticleSystem;

// A beam of particles that grows to its length and shrinks away in the end.
class EffectLine : public EffectBase {
public:
    Ref<ParticleSystem> LineParticle;   // the first one on the object or below it
    float LineLength = 5;               // seconds that a particle lives, which makes the line that long
    int updateParticlesRate = 3;        // they are turned in every so many frames; -1: in each

    void Birth() override;
    void Death() override;
    void DeSpawn() override;

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Grow();
    void Shrink();
    void TurnParticles();

    float birthAnimationTimer = 0;   // 0 to 1
    float deathAnimationTimer = 0;
    bool isBirthAnimation = false;
    Vec3 lineParticleRotation{0};   // degrees
    Tween birthAnimation, deathAnimation;
};
