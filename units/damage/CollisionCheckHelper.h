#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/physics/Collider.h"

// Tells others what touches its collider, so that one of them can listen to several.
class CollisionCheckHelper : public Component {
public:
    // ParticleRuntime: what the particles on the object hit. There is no own collider then, and no exit.
    enum class CollisionType { Fixed = 0, ParticleRuntime = 1 };
    CollisionType collisionType = CollisionType::Fixed;

    // With the own collider and the other.
    Event<Ref<::Collider>, Ref<::Collider>> OnTriggerEnterEvent, OnTriggerExitEvent, OnTriggerStayEvent;

    Ref<::Collider> Collider();
    // Whatever is inside enters anew.
    void RefreshTrigger();

    void OnStart() override;
    void OnTriggerEnter(Ref<::Collider> own, Ref<::Collider> other) override;
    void OnTriggerStay(Ref<::Collider> own, Ref<::Collider> other) override;
    void OnTriggerExit(Ref<::Collider> own, Ref<::Collider> other) override;
    void OnParticleContact(Ref<SceneObject> hit) override;

private:
    Ref<::Collider> collider;
};
