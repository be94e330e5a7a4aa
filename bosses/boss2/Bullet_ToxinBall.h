#pragma once

#include "units/bullets/BulletBase.h"
#include "units/damage/HitConfigData.h"

// Leaves poison where it ends.
class Bullet_ToxinBall : public BulletBase {
public:
    Ref<SceneObject> poisonPrefab;

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnSetDefaultData() override { DamageDataSet.AtkMaterial = AttackMaterial::Metal; }
    void DeadAction() override;
};
