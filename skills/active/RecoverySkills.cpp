/*
 * Gives the master hit points or mana, or refreshes its skills, in one go when the effect starts,
 * and shows an effect on it. HealSkill adds hitPoints, which a subclass can change in its
 * constructor, while mana goes through the unit's status.
 */
#include "skills/active/RecoverySkills.h"

#include "skills/SkillManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_HealHpFast) {}
REGISTER_COMPONENT(Skill_HealHpStrong) {}
REGISTER_COMPONENT(Skill_AutoHealHp) {}
REGISTER_COMPONENT(Skill_HealMp) {}
REGISTER_COMPONENT(Skill_Recover) {}
REGISTER_COMPONENT(Skill_RefreshSkill) {}

void HealSkill::OnStartEffect() {
    PlainSkill::OnStartEffect();
    Unit().SetHpCurrent(Unit().HpCurrent() + hitPoints);
    SkillTools::ShowEffect("HpUp", Unit().object);
}

Skill_AutoHealHp::Skill_AutoHealHp() : HealSkill("自愈", "自动恢复1点生命值", 30) {
    SkillType = SkillType::Passive;
    IsAutoPassiveSkill = InRandomPool = true;
    hitPoints = 1;
}

// HpPercent is a fraction: 3 of 4 hit points give 0.75 and the skill may start, 4 of 4 give 1 and
// it may not. A master in full health therefore doesn't use up the cooldown.
bool Skill_AutoHealHp::CheckAvailable() { return HealSkill::CheckAvailable() && Unit().HpPercent() < 1; }

void Skill_HealMp::OnStartEffect() {
    PlainSkill::OnStartEffect();
    Unit().UnitStatus().SetMpCur(Unit().UnitStatus().MpCur() + 60);
    SkillTools::ShowEffect("MpUp", Unit().AttachPoints.Origin);
}

void Skill_Recover::OnStartEffect() {
    PlainSkill::OnStartEffect();
    Unit().SetHpPercent(1);
    Unit().UnitStatus().SetMpPercent(1);
    SkillTools::ShowEffect("MpUp", Unit().AttachPoints.Origin);
}

void Skill_RefreshSkill::OnStartEffect() {
    PlainSkill::OnStartEffect();
    MasterSkillManager()->RefreshAllSkill();
    // This comes after the refresh, so that the refresh can't end the cooldown of this skill as
    // well.
    SetInCd();
    SkillTools::ShowEffect("HpUp", Unit().object);
}
