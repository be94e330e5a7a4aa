/*
 * Blows a unit up after a short charge. Both skills stop it from moving and turning in OnStarting,
 * show a red glow in OnStartEffect, and explode in OnEndding, which kills the unit as its last
 * step. Skill_AutoBoom deals its damage directly to the units around, whereas
 * Skill_SpiderRoboteBoom switches on an attack object of the unit. An interrupted charge only
 * takes the glow away.
 */
#include "skills/automatic/SelfDestructSkills.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectFactory.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"
#include "units/damage/DamageManager.h"

REGISTER_COMPONENT(Skill_AutoBoom) { Field("boomRange", &Skill_AutoBoom::boomRange); }

REGISTER_COMPONENT(Skill_SpiderRoboteBoom) {
    Field("boomEffect", &Skill_SpiderRoboteBoom::boomEffect);
    Field("warningAudioID", &Skill_SpiderRoboteBoom::warningAudioID);
    Field("boomAudioID", &Skill_SpiderRoboteBoom::boomAudioID);
}

Skill_AutoBoom::Skill_AutoBoom() : AutoSkill("自动自爆", "每2秒会检查敌人并且尝试自爆", 2, 1.5f) {
    // The blast follows the start and the charge, 0.1 + 0.2 = 0.3 seconds into the run.
    SkillStartLastTime = SkillEndLastTime = 0.1f;
    SkillAffectLastTime = 0.2f;
    // Invincible units neither set the skill off nor get hit, since the search and the blast use
    // the same condition.
    selectCondition.getInvincible = false;
}

// The base check has to come first: it fills closestEnemy, and when it fails the pointer isn't
// followed. The limit of 90 degrees to either side takes in the front half. Only the closest enemy
// counts, so one behind the unit holds the skill back even if another stands in front.
bool Skill_AutoBoom::CheckAutoStart() { return AutoSkill::CheckAutoStart() && AngleTo(*closestEnemy) <= 90; }

void Skill_AutoBoom::OnStarting() {
    AutoSkill::OnStarting();
    held.HoldMoveAndTurn(Unit());
}

void Skill_AutoBoom::OnStartEffect() {
    AutoSkill::OnStartEffect();
    chargeFx = EffectFactory::CreateEffect("Charge_Red");
    if (chargeFx) chargeFx->SetToTarget(Unit().AttachPoints.Chest);
}

void Skill_AutoBoom::OnEndding() {
    // Targets are looked up afresh at the blast. The enemy that set it off from within 1.5 escapes
    // if it is beyond boomRange by now, and others who have come close are hit.
    for (const Ref<UnitBase>& target : UnitsWithin(boomRange)) {
        UnitDamageInfo info;
        info.Damage = info.HitPower = 10;
        info.AtkType = AtkType::WeaponAtk;
        DamageManager::DoDamage(info.SetUnits(target, MasterUnit()));
    }
    if (Ref<EffectBase> boom = EffectFactory::CreateEffect("SelfBoom")) {
        boom->SetToTarget(Unit().AttachPoints.Chest).SetFacingDirection(Unit().object);
    }
    Sound::Post("Play_Explosion", object);
    // Death comes last, because the damage and the effect still use the unit's position, facing
    // and chest point.
    Unit().SetDead();
}

void Skill_AutoBoom::OnAffectingInterrupt() {
    AutoSkill::OnAffectingInterrupt();
    // The effect may never have been created, or may be gone already.
    if (chargeFx) chargeFx->Remove();
}

Skill_SpiderRoboteBoom::Skill_SpiderRoboteBoom() : PlainSkill("自爆", "自我毁灭造成爆炸", 0.6f) {
    SpellRange = 1.5f;
    SkillAffectLastTime = 0.6f;
    SkillEndLastTime = 0.1f;
    InterruptType.InterruptByDead = false;
}

void Skill_SpiderRoboteBoom::OnStarting() {
    PlainSkill::OnStarting();
    held.HoldMoveAndTurn(Unit());
    // A unit without an animator still goes through the charge, just without the animation.
    if (Unit().Animator()) Unit().Animator()->Play("Spell");
}

void Skill_SpiderRoboteBoom::OnStartEffect() {
    PlainSkill::OnStartEffect();
    chargeFx = SkillTools::ShowEffect("Charge_Red", Unit().AttachPoints.Chest);
    Sound::Post(warningAudioID, object);
}

void Skill_SpiderRoboteBoom::OnEndding() {
    constexpr float SmokeTime = 3;
    if (boomEffect) {
        // A copy stays behind: the robot goes back to its pool and needs its own again.
        Ref<SceneObject> boom = Instantiate(boomEffect, boomEffect->Position());
        // The original is switched off, so the copy has to be switched on to be seen. It then
        // clears itself away after 3 seconds, without the robot.
        EngineExtendAPI::ReActive(boom);
        boom->DestroyAfter(SmokeTime);
    }
    // The attack object does the harm here, so it has to be switched on while the unit is still
    // alive.
    if (Ref<ActionManagerBase> actions = Unit().ActionManager()) actions->ActiveAttackObj("Boom");
    Sound::Post(boomAudioID, object);
    Unit().SetDead();
}

void Skill_SpiderRoboteBoom::OnAffectingInterrupt() {
    PlainSkill::OnAffectingInterrupt();
    if (chargeFx) chargeFx->Remove();
}
