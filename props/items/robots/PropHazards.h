#pragma once

// What is thrown in to hurt, whoever may be near.
#include "bosses/skybastion/I1BossLandmine.h"

// On a prop that comes alive when it first touches the ground.
class PropArmedOnGround : public Component {
public:
    void OnStart() override;

protected:
    virtual void Arm() = 0;

private:
    void OnTouch(Ref<Collider> self, Ref<Collider> other);

    bool isArmed = false;
};

// Lights the SelfExplosion beside it, whose second hit box "BoomToSelf" is for its own side.
class PropGrenadeSelfExplosionSkill : public PropArmedOnGround {
protected:
    void Arm() override;
};

class PropLandmineBothPlayerAndBossSkill : public PropArmedOnGround {
protected:
    void Arm() override;
};

// Goes off under the player and under bosses; its hit box for those is "BoomToBoss".
class PropLandmineBothPlayerAndBossUnit : public I1BossLandmine {
protected:
    bool IsSetOffBy(const UnitBase& unit) const override { return unit.IsPlayerUnit() || unit.IsBossUnit; }
    void StartDoAttack() override;
};

// Half a second after it appears it hurls one rock at the player, in the name of the boss, and is gone.
class PropGiantRockAutoAttack : public Component {
public:
    Ref<GunBase> giantRock;

    void OnStart() override { StartRoutine(Hurl()); }

private:
    Routine Hurl();
};
