/*
 * Starts a lunge or a speed buff for the master, or roots its enemies. The skills only set these
 * going when their effect starts; the movement and the buffs are then run by the managers of the
 * unit concerned.
 */
#include "skills/active/MovementSkills.h"

#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "skills/buffs/StateBuffs.h"
#include "units/UnitBase.h"
#include "units/selectors/LimitUnitForceSet.h"
#include "units/selectors/UnitSelectTool.h"

REGISTER_COMPONENT(Skill_Rush) {}
REGISTER_COMPONENT(Skill_SpeedUp) {}
REGISTER_COMPONENT(Skill_EnemyTie) {}

void Skill_Rush::OnStartEffect() {
    PlainSkill::OnStartEffect();
    // 5 units in 0.4 seconds, an average speed of 12.5.
    SkillTools::Lunge(Unit(), 5, 0.4f);
}

void Skill_SpeedUp::OnStartEffect() {
    PlainSkill::OnStartEffect();
    Unit().BuffManager()->AddBuff<Buff_SpeedUpPercent>(true);
}

void Skill_EnemyTie::OnStartEffect() {
    constexpr float Everywhere = 99999, Rooted = 8;
    PlainSkill::OnStartEffect();
    LimitUnitForceSet enemies(MasterUnit(), LimitUnitForce::Enemy, true, true);
    // The huge radius makes the sphere search cover the whole field, so only the force condition
    // and being alive decide who is rooted.
    for (const Ref<UnitBase>& enemy :
         UnitSelectTool::SelectAliveUnitInSphere(Position(), Everywhere, &enemies)) {
        // The time is set on the buff that AddBuff returns, replacing the buff's own with 8
        // seconds.
        enemy->BuffManager()->AddBuff<Buff_ForbidMove>(true)->ChangeLastTime(Rooted, true);
    }
}
