// Small components that stand beside an AtkHelperObj and change what its blows do.
#pragma once

#include "engine/Component.h"
#include "units/hitboxes/AtkExtraProgress.h"

class AtkHelperObj;
class GunBase;
class UnitBase;

// Each blow also fires a gun.
class ExtraShootBullet : public Component, public IAtkExtraProgressOnStart {
public:
    Ref<GunBase> GunWithAtk;
    void ExtraProgressOnStart() override;
};

class ExtraDamToTargetPart : public Component, public IAtkExtraProgressOnDamage {
public:
    float ExtraDamFactor = 0;   // 0.5: parts of a big unit take half as much again
    UnitDamageInfo ExtraProgressDamageInfo(UnitDamageInfo info) override;
};

// Of the player: while there are companion drones, hits are critical exactly when theirs are.
class RenaForceCriticalDamageToTarget : public Component, public IAtkExtraProgressOnDamage {
public:
    UnitDamageInfo ExtraProgressDamageInfo(UnitDamageInfo info) override;
};

// Acts when the hit box has finished a run and still knows whom it met.
class HitBoxEndListener : public Component {
public:
    virtual void OnAtkEnd() = 0;

    void OnStart() override;

protected:
    Ref<AtkHelperObj> hitBox;
};

// Breaks the first breakable part that the blow has met.
class DestroyTargetPart : public HitBoxEndListener {
public:
    void OnAtkEnd() override;
};

// Tells the audience of a flash attack that met a boss.
class FlashAttackHitBossReward : public HitBoxEndListener {
public:
    void OnAtkEnd() override;
};

// Tells everybody of the player's hits, and of the end of each blow.
class TriggerPlayerAttackEvent : public HitBoxEndListener {
public:
    void OnAtkDamaged(Ref<UnitBase> target, Vec3 hitPoint);
    void OnAtkEnd() override;

    void OnStart() override;
};

// Marks the hit boxes of the player's attacks in the air, which some skills strengthen.
class AirAttack : public Component {
public:
    Ref<AtkHelperObj> AtkObj() const { return Get<AtkHelperObj>(); }
};
