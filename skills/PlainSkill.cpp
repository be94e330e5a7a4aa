/*
 * Fills in the fields of skills that are cast without a target, and ties the release of held to
 * OnEndSkill, where finished and interrupted runs meet.
 */
#include "skills/PlainSkill.h"

#include "engine/animation/Animator.h"
#include "units/UnitBase.h"

PlainSkill::PlainSkill(std::string name, std::string description, float cooldown, int mana) {
    SkillName = std::move(name);
    SkillDesc = std::move(description);
    SkillIcon = "A0";
    SkillCd = cooldown;
    CostMana = mana;
    CastType = SkillCastType::NoneTarget;
}

UnitBase& PlainSkill::Unit() const { return *MasterUnit(); }

void PlainSkill::TriggerAttackAnimation() {
    if (Unit().Animator()) Unit().Animator()->SetTrigger("Attack");
}

void PlainSkill::OnEndSkill() {
    // Released before the base class tells its listeners, so they find the states already let go.
    held.Release();
    SkillBase::OnEndSkill();
}

void PlainSkill::OnRemove() {
    if (State != SkillRunningState::Ready) ForceInterrupt();
}

PassiveSkill::PassiveSkill(std::string name, std::string description, float cooldown)
    : PlainSkill(std::move(name), std::move(description), cooldown) {
    SkillType = SkillType::Passive;
    // AlwaysReady is -1 and ends up here; a cooldown of 0 or more keeps NoneTarget.
    if (cooldown < 0) CastType = SkillCastType::None;
}
