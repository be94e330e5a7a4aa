#pragma once

#include "units/bullets/exploding/ExplodingBullet.h"

// Flies by its body and is thrown back by walls, until it has met enough of them or an enemy. Its template has
// a body and a solid, bouncy collider beside the checker.
class BouncingBullet : public ExplodingBullet {
public:
    int max_HitWallCount = 8;
    float m_DelayUseColliderTime = 0.2f;   // scaled seconds in which it gets clear of its gun

    void Init() override;
    void DeadAction() override;
    void OnEnable() override;

protected:
    virtual Vec3 LaunchVelocity() = 0;
    void CountWall();

private:
    Routine Launch();

    int m_HitWallCount = 0;
    float lastWallAt = -1;   // seconds of its flight
    Ref<Collider> m_Collider;
};
