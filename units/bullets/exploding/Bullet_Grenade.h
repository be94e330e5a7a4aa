#pragma once

#include "units/bullets/exploding/ExplodingBullet.h"

// Does not fly by itself: whoever throws it moves its body. One of an enemy may be a dud, which then lies there
// to be picked up.
class Bullet_Grenade : public ExplodingBullet {
public:
    float RigColliderActiveDelayTime = 0.2f;   // seconds in which it gets clear of the thrower
    float FailPercent = 0.1f;
    std::string FailedCreatedPrefab;   // the prop that a dud becomes

    void Init() override;
    void OnSetDefaultData() override { _rigColliderDelayTimer = 0; }
    void Move(float dealtTime) override;
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnHitObstacle(Ref<Collider> wall) override;
    void DeadAction() override;
    void DoDamageWork() override;

protected:
    void Land();

private:
    bool IsThePlayers() const;
    void LeaveDud(const Vec3& velocity);

    Ref<Collider> _rigCollider;
    float _rigColliderDelayTimer = 0;
};

// Hurts nobody, but holds the bosses in range where they stand.
class Bullet_Net : public Bullet_Grenade {
public:
    float m_ForbidMovementTime = 5;   // scaled seconds

    void DoDamageWork() override;
};

// A toy: it tries to catch whom it meets, and never does.
class Bullet_PokemonBall : public Bullet_Grenade {
public:
    Ref<SceneObject> HitEffect;

    void Init() override;
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnHitObstacle(Ref<Collider>) override { Open(); }
    void DeadAction() override;

private:
    void Open();
};
