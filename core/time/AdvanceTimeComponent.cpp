/*
 * Carries the scale of the time group over to parts that keep a clock of their own. Creation
 * collects these parts and notes the body's frozen axes; the base class then reports the scale at
 * the start and at later changes, and each report is written into every part that still exists.
 */
#include "core/time/AdvanceTimeComponent.h"

#include "engine/animation/Animator.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/navigation/Agent.h"

REGISTER_COMPONENT(AdvanceTimeComponent) {
    Operation("UpdateChildComponents", &AdvanceTimeComponent::UpdateChildComponents);
}

static constexpr float StandsStill = 1e-6f;

void AdvanceTimeComponent::OnCreate() {
    UpdateChildComponents();
    agent = Get<Agent>();
    body = Get<Body>();
    if (!body) return;
    // Kept so that the end of a standstill doesn't free axes that were frozen from the beginning.
    freezePosition = body->freezePosition;
    freezeRotation = body->freezeRotation;
}

void AdvanceTimeComponent::UpdateChildComponents() {
    // On real time, so that only the group slows them down.
    animators = object->GetAllBelow<Animator>(Which::All);
    for (Ref<Animator>& animator : animators) animator->realTime = true;
    particles = object->GetAllBelow<ParticleSystem>(Which::All);
    for (Ref<ParticleSystem>& system : particles) system->unscaled = true;
}

void AdvanceTimeComponent::OnRealTimeScaleChanged(float realTimeScale) {
    for (Ref<Animator>& animator : animators) {
        // An animator may have gone with an old model since the list was made.
        if (animator) animator->speed = realTimeScale;
    }
    for (Ref<ParticleSystem>& system : particles) {
        if (system) system->timeScale = realTimeScale;
    }
    if (agent) agent->pace = realTimeScale;
    if (!body) return;
    // At a scale of 0 the body is held on all axes; at 0.5 it has its own frozen axes back.
    bool stands = realTimeScale < StandsStill;
    body->freezePosition = stands ? AllAxes : freezePosition;
    body->freezeRotation = stands ? AllAxes : freezeRotation;
}
