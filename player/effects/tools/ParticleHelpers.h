// Small parts that keep particles and trails in step with something else.
#pragma once

#include "engine/Color.h"
#include "player/effects/EffectBase.h"

class ParticleSystem;
class Trail;

// Beside an EffectBase: when that dies, the particles below finish their round instead of being cut off.
class EffectParticleAnimationHelper : public Component {
public:
    void OnStart() override;

private:
    void OnEffectEvent(EffectBase::EffectEventType event);

    std::vector<Ref<ParticleSystem>> looping;
};

// Switching this component off plays the particles below it anew, and switches it on again. For animators and
// timelines, which can only switch.
class RePlayParticlesOnDisable : public Component {
public:
    void OnDisable() override;
};

// New particles are turned like the parent of the target.
class KeepParticleRotationWithTransofrm : public Component {
public:
    Ref<ParticleSystem> ControlParticle;
    Ref<SceneObject> Target;

    void OnUpdate() override;
};

class TrailEmitStateFollower : public Component {
public:
    Ref<Trail> parentTrail;

    void OnUpdate() override;
};

// Gives all particles below it one colour.
class ParticleColorControlComponent : public Component {
public:
    Color ParticleColor;

    void ChangeColor(const Color& color);
    void ApplyColor();
};
