/*
 * Charges up, then lunges and strikes at set moments, with the unit invincible and taken over from
 * the start. OnStarting must set the length of the stage before OnAffectingUpdate begins to time
 * the blows.
 */
#include "skills/chips/Skill_JiXianBengJie.h"

#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_JiXianBengJie) {}

Skill_JiXianBengJie::Skill_JiXianBengJie() {
    SkillAffectLastTime = 1;
    SkillEndLastTime = 0.1f;
    InterruptType.InterruptBySilence = false;
    ActiveConditionType.PermitActiveInSlience = true;
}

void Skill_JiXianBengJie::OnStarting() {
    ActiveChipSkillBase::OnStarting();
    TakeOverUnit();
    held.Hold(*MasterUnit(), MasterUnit()->InvincibleState);
    if (IsPowered()) SkillAffectLastTime = 1.5f;   // for all later casts too
    Play("JiXianBengJieCharge");
    SkillTools::ShowEffect("RedCharge", MasterUnit()->AttachPoints.Chest);
}

void Skill_JiXianBengJie::OnStartEffect() {
    ActiveChipSkillBase::OnStartEffect();
    Play(IsPowered() ? "JiXianBengJieAtkLv2" : "JiXianBengJieAtkLv1");
    SkillTools::Lunge(*MasterUnit(), 1.5f, 0.3f);
}

void Skill_JiXianBengJie::OnAffectingUpdate(float, float timer) {
    // The last blow, at 1.4 seconds, fits only into the 1.5 seconds set with power, not into the
    // usual 1.
    constexpr float Blows[] = {0.5f, 0.96f, 1.4f};
    if (IsWaveDue(timer, Blows)) Strike("JiXianBengJieAtk");
}
