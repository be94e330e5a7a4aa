#pragma once

#include "core/time/TimeComponent.h"
#include "engine/physics/Body.h"

class Agent;
class Animator;
class ParticleSystem;

// Also lets the animators, particles, the agent and the body of its object run at the pace of the group.
class AdvanceTimeComponent : public TimeComponent {
public:
    // Finds animators and particles anew, after the model has changed. They follow from the next change of
    // the scale on.
    void UpdateChildComponents();

    void OnRealTimeScaleChanged(float realTimeScale) override;
    void OnCreate() override;

private:
    std::vector<Ref<Animator>> animators;
    std::vector<Ref<ParticleSystem>> particles;
    Ref<Agent> agent;
    Ref<Body> body;
    // As they were at the creation.
    Axes freezePosition, freezeRotation;
};
