/*
 * Holds its unit still during the start, then hands each unit that UnitsWithin finds a
 * Buff_SpeedUpConst with this skill's amount and time. Since that buff replaces a held one of its
 * class, repeated calls renew the speed instead of adding to it.
 */
#include "skills/automatic/Skill_AutoRangeSpdUp.h"

#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_AutoRangeSpdUp) {
    Field("EffectRange", &Skill_AutoRangeSpdUp::EffectRange);
    Field("ChangeCount", &Skill_AutoRangeSpdUp::ChangeCount);
    Field("LastTime", &Skill_AutoRangeSpdUp::LastTime);
}

Skill_AutoRangeSpdUp::Skill_AutoRangeSpdUp() : AutoSkill("冲锋号角", "每10s进行一次群体加速", 10, 9999) {
    SkillStartLastTime = 0.1f;
    SkillEndLastTime = 0.2f;
    selectCondition.LimitMask = LimitUnitForce::Friendly;
}

void Skill_AutoRangeSpdUp::OnStarting() {
    AutoSkill::OnStarting();
    TriggerAttackAnimation();
    held.HoldMoveAndTurn(Unit());
}

void Skill_AutoRangeSpdUp::OnStartEffect() {
    AutoSkill::OnStartEffect();
    for (const Ref<UnitBase>& ally : UnitsWithin(EffectRange)) {
        // Added without its effect, because Fill reads ChangeCount at the moment of activation.
        // ActiveBuff must therefore stay last.
        Ref<Buff_SpeedUpConst> buff = ally->BuffManager()->AddBuff<Buff_SpeedUpConst>(false);
        buff->ChangeCount = ChangeCount;
        buff->ChangeLastTime(LastTime, true);
        buff->ActiveBuff();
    }
}
