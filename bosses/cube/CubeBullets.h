#pragma once

#include "units/bullets/exploding/BouncingBullet.h"
#include "units/bullets/exploding/Bullet_Grenade.h"

// Flies level, the way its master faces; the player's go for the boss.
class Bullet_BossCubeLightBall : public BouncingBullet {
public:
    Bullet_BossCubeLightBall();
    void Init() override;
    void OnHitObstacle(Ref<Collider> wall) override;

protected:
    Vec3 LaunchVelocity() override;
};

// The red cube that the player throws: where it lands it unfolds and scatters bombs.
class Bullet_BossCubeThrowExplode : public Bullet_Grenade {
public:
    void DoDamageWork() override;
};
