#pragma once

#include "bosses/UnitPart.h"

class BoxCollider;
class E1BossController;
class ParticleSystem;

// The fencer's shield. Only while it is up can it be struck, and then the fencer cannot.
class E1BossShieldPart : public UnitPart {
public:
    Ref<SceneObject> openEffect;   // shown while it is up
    Ref<SceneObject> hitEffect;
    Ref<SceneObject> shieldModel;
    std::string shieldAudio;   // of a block

    bool isDefending() const { return m_IsDefending; }
    void SetIsDefending(bool value);
    bool canDefence() const;   // the fencer is in a state with the tag "CanDefendState"

    bool OnBeingHit(const UnitDamageInfo& info) override;
    void DeadAction() override;
    void OnCreate() override;
    void OnStart() override;

private:
    void ShowBlock();

    std::vector<Ref<ParticleSystem>> m_HitParticles;
    Ref<BoxCollider> m_HitCollider;
    Ref<E1BossController> m_E1BossController;
    bool m_IsDefending = false;
};
