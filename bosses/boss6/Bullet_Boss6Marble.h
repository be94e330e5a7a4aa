#pragma once

#include "units/bullets/exploding/BouncingBullet.h"

// Rolls the way its master faces, and from one side of the arena's fence to the other.
class Bullet_Boss6Marble : public BouncingBullet {
public:
    float verticalVelocity = 0.8f, horizontalVelocity = 10;   // units a second
    std::string spawnAudio, hitAudio;

    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnHitObstacle(Ref<Collider> wall) override;
    void OnEnable() override;
    void OnLateUpdate() override;

protected:
    Vec3 LaunchVelocity() override;
};
