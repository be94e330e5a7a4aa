#pragma once

// What is thrown in an arc to a mark on the ground. The gun of its unit makes the thing that flies.
#include "props/items/weapons/BossPartShootItemSkillBase.h"

class PlayerThrowActionController;

class ThrowTypeBossPartItemSkillBase : public BossPartShootItemSkillBase {
public:
    ThrowTypeBossPartItemSkillBase();

    void OnInit() override;
    void OnStarting() override;
    void OnStartEffect() override;

protected:
    void OnHelperUnitFire() override;

    Ref<PlayerThrowActionController> thrower;
};

class GrenadeSkill : public ThrowTypeBossPartItemSkillBase {
public:
    GrenadeSkill();
};

class PropGiantRockSkill : public GrenadeSkill {
public:
    PropGiantRockSkill();
};

class PropNetSkill : public GrenadeSkill {
public:
    PropNetSkill();
};

class EasterEggPokemonBallSkill : public ThrowTypeBossPartItemSkillBase {
public:
    EasterEggPokemonBallSkill();
};

// The pilot of a boss. The first throw of a run is aimed at his robot, all later ones into the stands.
class TavrekSkill : public ThrowTypeBossPartItemSkillBase {
public:
    TavrekSkill();
    void OnStarting() override;
};
