// Skills that answer when their master is struck.
#pragma once

#include "skills/PlainSkill.h"

class BuffBase;

// Whoever is hurt gets away: faster and invincible for two seconds, whatever the cooldown says.
class Skill_AddSpdOnHit_Passive : public PassiveSkill {
public:
    Skill_AddSpdOnHit_Passive();
    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo& info) override;
    void OnStartEffect() override;

private:
    Ref<BuffBase> buff, invincibleBuff;
};

// A hit comes before its damage, so no hit ever hurts its master: nothing for the player or a boss to have.
class Skill_SetInvincible_Passive : public PassiveSkill {
public:
    Skill_SetInvincible_Passive();
    UnitEventReturnInfo OnUnitHit(const UnitDamageInfo& info) override;
    void OnStartEffect() override;

private:
    Ref<BuffBase> buff;
};

// Refuses one damage, then cools down.
class Skill_BlockDamage_Passive : public PassiveSkill {
public:
    Skill_BlockDamage_Passive();
    UnitEventReturnInfo OnUnitBeingDamage(const UnitDamageInfo& info) override;
    void OnStartEffect() override;
};
