#pragma once

#include "units/bullets/BulletBase.h"

// The pilot of a boss, thrown by the player. Where he lands he is a prop again, unless that is outside the
// arena.
class Bullet_Tavrek : public BulletBase {
public:
    std::string PropTavrekPrefab;

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnHitObstacle(Ref<Collider> wall) override;
    void OnSetDefaultData() override { canCheckCollider = true; }
    void DeadAction() override;
    void OnDeadOver() override;
    void UpdateBullet(float deltaTime) override;
};
