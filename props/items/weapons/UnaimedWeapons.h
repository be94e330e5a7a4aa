#pragma once

// Weapons that go off by themselves, toward the nearest boss.
#include "props/items/weapons/BossPartShootItemSkillBase.h"

// The player sets the launcher down and kicks it; it fires its salvo without him.
class MissileSkill : public BossPartShootItemSkillBase {
public:
    MissileSkill();
    void OnStarting() override;
    void OnEndding() override;
};

class Prop_AddBossHurricanePikeSkill : public BossPartShootItemSkillBase {
public:
    Prop_AddBossHurricanePikeSkill();
};

class LandminePlacerSkill : public BossPartShootItemSkillBase {
public:
    LandminePlacerSkill();
};

class I1BossThrowPlasmaSkill : public BossPartShootItemSkillBase {
public:
    I1BossThrowPlasmaSkill();
    void OnStartEffect() override;
};
