#pragma once

#include "engine/Layers.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/RenaBullet.h"

// Hurts the one unit that it meets.
class Bullet_SingleTarget : public BulletBase {
public:
    LayerMask SpecialHitEffHitLayer{0};
    std::string SpecialHitEffect;   // where it meets a wall or the ground
    std::string SpecialHitAudio;    // with every hit
    bool correctForward = false;    // once it sinks below correctHeight, it flies on level at that height
    float correctHeight = 1;
    std::string m_BulletDamageName;

    virtual UnitDamageInfo ForceChangeDamageInfo(UnitDamageInfo info) { return info; }

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitObstacle(Ref<Collider> wall) override;
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnSetDefaultData() override { hasCorrectFoward = false; }
    void Move(float dealtTime) override;

private:
    bool hasCorrectFoward = false;
};

class Bullet_SingleTargetRena : public Bullet_SingleTarget, public RenaBullet {
public:
    UnitDamageInfo ForceChangeDamageInfo(UnitDamageInfo info) override { return ForceCritical(info); }
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
};

// The cleaning drone throws rubbish, another piece from each of its bullets.
class Bullet_CleanRobotRena : public Bullet_SingleTargetRena {
public:
    std::vector<Ref<SceneObject>> m_RubbishTransArray;
    void Init() override;
};

// The shot that ends a duel.
class Bullet_PlayerDual : public Bullet_SingleTarget {
public:
    UnitDamageInfo ForceChangeDamageInfo(UnitDamageInfo info) override;
    void OnSetDefaultData() override;
};

class Bullet_EasterEggBubbleGun : public Bullet_SingleTarget {
public:
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void DeadAction() override;
};

// Also throws the player back, whoever was struck.
class Bullet_BattelGun : public BulletBase {
public:
    LayerMask SpecialHitEffHitLayer{0};
    std::string SpecialHitEffect;
    bool correctForward = true;
    float correctHeight = 1;   // from here down it flies level

    bool HitTriggerCondition(Ref<UnitBase> unit) override { return IsLivingEnemy(unit); }
    void OnHitObstacle(Ref<Collider> wall) override;
    void OnHitUnit(Ref<UnitBase> hitUnit) override;
    void OnSetDefaultData() override { hasCorrectFoward = false; }
    void Move(float dealtTime) override;

private:
    bool hasCorrectFoward = false;
};
