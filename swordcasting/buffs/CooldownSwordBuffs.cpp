/*
 * Swaps a skill's cooldown for a shorter one while the buff is in force; the sets differ in the
 * skill and in the sum.
 */
#include "swordcasting/buffs/CooldownSwordBuffs.h"

#include "skills/SkillManager.h"
#include "skills/player/Action_Dash.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(SwordBuff305) {}
REGISTER_COMPONENT(SwordBuff313) {}

void CooldownSwordBuff::Begin() {
    skill = FindSkill();
    if (!skill) return;
    // Kept for End: at a share of 1 the dash's cooldown becomes 0, which no division could undo.
    formerCooldown = skill->SkillCd;
    skill->SkillCd = Shortened(formerCooldown);
}

void CooldownSwordBuff::End() {
    if (skill) skill->SkillCd = formerCooldown;
}

Ref<SkillBase> SwordBuff305::FindSkill() const {
    return Unit().SkillManager()->GetSkillWithSkillHotButton(SkillHotButton::Rena);
}

Ref<SkillBase> SwordBuff313::FindSkill() const { return Unit().SkillManager()->FindSkill<Action_Dash>(); }
