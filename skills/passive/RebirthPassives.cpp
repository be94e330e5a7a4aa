#include "skills/passive/RebirthPassives.h"

#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_ReBirth_Passive) {}
REGISTER_COMPONENT(Skill_SkeletonReBirth_Passive) {}

RebirthPassive::RebirthPassive(std::string name, std::string description, float share)
    : PassiveSkill(std::move(name), std::move(description), 300), share(share) {
    SkillAffectLastTime = 2;
    InterruptType.SetNoInterrupt();
    OnBeingDeadPriority = 1000;
}

bool RebirthPassive::CheckStartAffectCondition() {
    return Unit().UnitStatus().MpCur() >= CostMana && Unit().IsDead() && IsReady();
}

UnitEventReturnInfo RebirthPassive::OnUnitBeingDead() {
    if (!CheckStartAffectCondition()) return {};
    StartSkill();
    return {.IsInterruptNext = true};
}

void RebirthPassive::OnStartEffect() {
    PassiveSkill::OnStartEffect();
    Unit().WaitReBirthState.SetState(true);
}

void RebirthPassive::Rise() {
    // Something else may have been quicker.
    if (Unit().IsAlive()) return Unit().WaitReBirthState.SetState(false);
    Unit().ReBirthOnWaitBirth(1);
    Unit().SetHpPercent(share);
    Unit().UnitStatus().SetMpPercent(share);
    SkillTools::ShowEffect("HpUp", Unit().object);
}

// Nobody else would end the master's wait.
void RebirthPassive::OnRemove() {
    if (State == SkillRunningState::Affecting) Rise();
}
