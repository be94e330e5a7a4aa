// Bullets that fly on through what they strike.
#pragma once

#include "engine/Layers.h"
#include "units/bullets/BulletBase.h"

// Hurts each unit once in a flight. Its template wants "passUnit": true, "hitUnitOnce": false.
class Bullet_PathTarget : public BulletBase {
public:
    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void ResetToDefault() override;

private:
    std::vector<Ref<UnitBase>> damagedList;
};

// Is thrown back by walls, and may then strike everybody again. Its template wants "passObstacle" too.
class Bullet_DarkLaser : public BulletBase {
public:
    LayerMask HitLayerMask{0};   // that throw it back

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void ResetToDefault() override;
    void Move(float dealtTime) override;

private:
    bool Bounce();

    std::vector<Ref<UnitBase>> damagedList;
};

// Turns toward its target as it flies, and hurts each unit once.
class Bullet_FollowTarget : public BulletBase {
public:
    Curve followCurve;   // how much of the way it turns in a frame, over the seconds of its flight

    virtual UnitDamageInfo ForceChangeDamageInfo(UnitDamageInfo info) { return info; }

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnSetDefaultData() override { runTime = 0; }
    void ResetToDefault() override;
    void OnFollowTarget() override;

private:
    std::vector<Ref<UnitBase>> damagedList;
    float runTime = 0;
};

// Of the companion drone.
class Bullet_FollowTargetRena : public Bullet_FollowTarget {
public:
    bool forceSetCritDamage = false;   // by the gun
    UnitDamageInfo ForceChangeDamageInfo(UnitDamageInfo info) override;
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
};

// Leaves poison where it ends.
class Bullet_ToxinBall : public BulletBase {
public:
    Ref<SceneObject> poisonPrefab;

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnSetDefaultData() override { DamageDataSet.AtkMaterial = AttackMaterial::Metal; }
    void DeadAction() override;
};
