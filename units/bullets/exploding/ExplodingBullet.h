#pragma once

#include "units/bullets/BulletBase.h"
#include "units/damage/HitConfigData.h"

// Does its work when it ends, however that comes: all enemies around it are hurt, each part of a boss by
// itself.
class ExplodingBullet : public BulletBase {
public:
    float ExplosionRange = 1.5f;
    std::string blastEffect;   // of the effect pool

    virtual void DoDamageWork();

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void DeadAction() override;

protected:
    void Explode();
    std::vector<Ref<UnitBase>> EnemiesInRange() const;
    // Each once; a part of a boss stands for its core.
    std::vector<Ref<UnitBase>> OwnersInRange() const;
};

class BulletMissile : public ExplodingBullet {
public:
    void OnSetDefaultData() override { DamageDataSet.AtkMaterial = AttackMaterial::Metal; }
};

// Hurts a boss once, however many of its parts are in range.
class Bullet_FireBall : public BulletMissile {
public:
    void DoDamageWork() override;
};
