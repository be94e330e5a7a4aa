/*
 * Strikes in two steps. OnStarting begins the animation, the sound and the hold on move orders;
 * OnStartEffect then looks for targets anew, so that whoever has left the range or the angle by
 * that time is spared.
 */
#include "skills/automatic/Skill_AutoAttack.h"

#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "units/UnitBase.h"
#include "units/damage/DamageManager.h"

REGISTER_COMPONENT(Skill_AutoAttack) {
    Field("attackRange", &Skill_AutoAttack::attackRange);
    Field("AttackStartTime", &Skill_AutoAttack::AttackStartTime);
    Field("damage", &Skill_AutoAttack::DamageDataSet);
    Field("attackAudio", &Skill_AutoAttack::attackAudio);
}

Skill_AutoAttack::Skill_AutoAttack() : AutoSkill("自动攻击", "每2秒会检查敌人并且尝试攻击", 1.5f, 1.6f) {
    SkillEndLastTime = 0.1f;
}

void Skill_AutoAttack::OnInit() {
    AutoSkill::OnInit();
    // The constructor is too early for this: AttackStartTime still has its default of 1 there.
    SkillStartLastTime = AttackStartTime;
}

void Skill_AutoAttack::OnStarting() {
    constexpr const char* Variant = "AttackAnimationType";
    AutoSkill::OnStarting();
    TriggerAttackAnimation();
    Ref<Animator> animator = Unit().Animator();
    if (animator && animator->HasParameter(Variant, ParameterKind::Float)) {
        animator->SetFloat(Variant, static_cast<float>(Random::RangeTo(0, 2)));
    }
    held.Hold(Unit(), Unit().ForbidMoveOrderState);
    Sound::Post(attackAudio, object);
}

void Skill_AutoAttack::OnStartEffect() {
    AutoSkill::OnStartEffect();
    for (const Ref<UnitBase>& target : UnitsWithin(attackRange)) {
        // Half of the width lies on each side. With 80 degrees, a target at 40 is still hit and
        // one at 41 is skipped.
        if (AngleTo(*target) > atkRangleAngle / 2) continue;
        UnitDamageInfo info(Unit().GetCriChance());
        DamageManager::DoDamage(info.SetBaseData(DamageDataSet).SetUnits(target, MasterUnit()));
    }
}
