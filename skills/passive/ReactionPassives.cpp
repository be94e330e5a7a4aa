#include "skills/passive/ReactionPassives.h"

#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "skills/buffs/StateBuffs.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_AddSpdOnHit_Passive) {}
REGISTER_COMPONENT(Skill_SetInvincible_Passive) {}
REGISTER_COMPONENT(Skill_BlockDamage_Passive) {}

// The kept buff, or a new one when that has run out, lasts so long from now.
static void RenewBuff(UnitBase& unit, Ref<BuffBase>& kept, const Type& type, float seconds) {
    if (!kept) kept = unit.BuffManager()->AddBuff(&type, true);
    if (kept) kept->ChangeLastTime(seconds, true);
}

Skill_AddSpdOnHit_Passive::Skill_AddSpdOnHit_Passive()
    : PassiveSkill("光隐步", "受伤的时候获得50%的速度提升,持续2s", 2) {
    InRandomPool = true;
    InterruptType.SetNoInterrupt();
}

UnitEventReturnInfo Skill_AddSpdOnHit_Passive::OnUnitDamage(const UnitDamageInfo&) {
    StartSkill();
    return {};
}

void Skill_AddSpdOnHit_Passive::OnStartEffect() {
    PassiveSkill::OnStartEffect();
    RenewBuff(Unit(), buff, Type::Of<Buff_SpeedUpPercentForOnHitAdd>(), 2);
    RenewBuff(Unit(), invincibleBuff, Type::Of<Buff_Invincible>(), 2);
}

Skill_SetInvincible_Passive::Skill_SetInvincible_Passive()
    : PassiveSkill("应急措施", "受伤的时候获得无敌1秒钟的Buff") {
    InterruptType.SetNoInterrupt();
}

UnitEventReturnInfo Skill_SetInvincible_Passive::OnUnitHit(const UnitDamageInfo&) {
    StartSkill();
    return {};
}

void Skill_SetInvincible_Passive::OnStartEffect() {
    PassiveSkill::OnStartEffect();
    RenewBuff(Unit(), buff, Type::Of<Buff_Invincible>(), 1);
}

Skill_BlockDamage_Passive::Skill_BlockDamage_Passive() : PassiveSkill("光能庇护", "免疫下一次伤害", 40) {
    LimitOne = false;
    InRandomPool = true;
    OnBeingDamagePriority = 10;
}

UnitEventReturnInfo Skill_BlockDamage_Passive::OnUnitBeingDamage(const UnitDamageInfo&) {
    if (!IsReady()) return {};
    StartSkill();
    return {.IsInterruptNext = true};
}

void Skill_BlockDamage_Passive::OnStartEffect() {
    PassiveSkill::OnStartEffect();
    Unit().BlockNextDamageState.SetState(true);
}
