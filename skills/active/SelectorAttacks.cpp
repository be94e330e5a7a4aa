/*
 * Strikes units in an area for a short time. Strike copies a selector template, gives it the range
 * and the limits on whom it may find, and runs it; for a unit that enters, the callback builds the
 * damage and passes it to the virtual Hurt, where a subclass can add to it. Skill_Attack and
 * Skill_Attack_Fire strike when their effect starts, while Skill_Attack_DarkSlap charges first and
 * strikes in OnEndding.
 */
#include "skills/active/SelectorAttacks.h"

#include "core/templates/BattlePrefabRepertory.h"
#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectFactory.h"
#include "skills/SkillManager.h"
#include "units/UnitBase.h"
#include "units/damage/DamageManager.h"

REGISTER_COMPONENT(Skill_Attack) {}
REGISTER_COMPONENT(Skill_Attack_Fire) {}
REGISTER_COMPONENT(Skill_Attack_DarkSlap) {}

void SelectorAttackSkill::Strike(Ref<SceneObject> selector, float seconds, LimitUnitForce relations,
                                 bool includeSelf) {
    Ref<UnitSelector> made = Instantiate<UnitSelector>(selector, MasterSkillManager()->object);
    // Without a delay the selector looks for targets at once, and goes on for the given seconds,
    // so a unit that walks in during that time is struck too.
    made->StartSelectDelayTime = 0;
    made->SelectLastTime = seconds;
    made->SetMastUnit(MasterUnit(), true)
        .SetLimitCondition({MasterUnit(), relations, false, includeSelf})
        .LoadData(selectorData);
    // The callback is added before StartRun, so that units already inside at the start are not
    // missed. The info is built anew for each target, so what Hurt adds for one doesn't carry over
    // to the next.
    made->OnUnitEnter.Add(this, [this](Ref<UnitBase> target, Vec3) {
        UnitDamageInfo info;
        info.SetUnits(target, MasterUnit());
        info.Damage = damage;
        info.AtkType = AtkType::WeaponAtk;
        Hurt(info);
    });
    made->StartRun();
}

void SelectorAttackSkill::Hurt(UnitDamageInfo info) { DamageManager::DoDamage(info); }

void SelectorAttackSkill::ShowStrike(const std::string& effectName) {
    TriggerAttackAnimation();
    // The attack animation plays even when no effect can be made.
    if (Ref<EffectBase> effect = EffectFactory::CreateEffect(effectName)) {
        // Placed 0.6 above the skill's object and turned the way the unit faces, then made its
        // child so that it moves along with the unit.
        effect->SetToTarget(object, Up * 0.6f).SetFacingDirection(Unit().object).SetParent(Unit().object);
    }
}

Skill_Attack::Skill_Attack() : SelectorAttackSkill("普通攻击", "", 0.5f) {
    skillHotButton = SkillHotButton::Attack;
    SkillStartLastTime = 0.1f;
    SkillEndLastTime = 0.3f;
    selectorData = {.Position = {0, 0.5f, 0.45f}, .Scale = {1.4f, 1, 1}};
}

void Skill_Attack::OnStarting() {
    SelectorAttackSkill::OnStarting();
    TriggerAttackAnimation();
    held.HoldMoveAndTurn(Unit());
    // The lunge takes 0.2 seconds and the start phase 0.1, so the unit is still moving forward
    // when the blow begins.
    SkillTools::Lunge(Unit(), 0.6f, 0.2f);
}

void Skill_Attack::OnStartEffect() {
    SelectorAttackSkill::OnStartEffect();
    Strike(BattlePrefabRepertory::instance->unitSelectorBox, 0.1f,
           LimitUnitForce::Enemy | LimitUnitForce::Neutral, false);
}

Skill_Attack_Fire::Skill_Attack_Fire()
    : SelectorAttackSkill("火焰攻击", "强化版的攻击手段,造成1点伤害", 1.5f) {
    InRandomPool = true;
    // The box is 3 wide, against 1.4 for the plain attack, and its centre lies further ahead.
    selectorData = {.Position = {0, 0.5f, 0.7f}, .Scale = {3, 1, 2.2f}};
}

void Skill_Attack_Fire::OnStarting() {
    SelectorAttackSkill::OnStarting();
    ShowStrike("FireStrike");
    Sound::Post("SFX_Legacy_FireAttack", object);
    SkillTools::Lunge(Unit(), 0.6f, 0.2f);
}

void Skill_Attack_Fire::OnStartEffect() {
    SelectorAttackSkill::OnStartEffect();
    Strike(BattlePrefabRepertory::instance->unitSelectorBox, 0.3f,
           LimitUnitForce::Enemy | LimitUnitForce::Neutral, true);
}

Skill_Attack_DarkSlap::Skill_Attack_DarkSlap()
    : SelectorAttackSkill("暗影攻击", "短暂蓄力之后释放一次伤害为2黑暗震荡\\n 范围5", 2) {
    InRandomPool = true;
    // The charge lasts 0.3 seconds. OnStartEffect gives the charge effect the same life, so
    // changing this value keeps both in step.
    SkillAffectLastTime = SkillEndLastTime = 0.3f;
    // Another skill of the unit can't cut the charge short.
    InterruptType.InterruptByNewSkillOrder = false;
    selectorData = {.Position = {0, 0.5f, 0}, .Scale = Vec3(5)};
    damage = 2;
}

void Skill_Attack_DarkSlap::OnStartEffect() {
    SelectorAttackSkill::OnStartEffect();
    held.HoldMoveAndTurn(Unit());
    if (Ref<EffectBase> charge = SkillTools::ShowEffect("Charge_Pureple", Unit().AttachPoints.Chest)) {
        charge->SetLifeTime(SkillAffectLastTime);
    }
}

// The blow falls here and not in OnStartEffect, which only begins the charge. It uses the sphere
// around the master and spares neutral units, unlike the other two attacks.
void Skill_Attack_DarkSlap::OnEndding() {
    ShowStrike("ShockWave_Purple");
    Strike(BattlePrefabRepertory::instance->unitSelectorSphere, 0.3f, LimitUnitForce::Enemy, true);
}

void Skill_Attack_DarkSlap::Hurt(UnitDamageInfo info) {
    // Each target gets push data of its own, because the direction differs from one to the next.
    auto push = std::make_shared<DamageHitExtraMovementData>();
    push->UseIt = true;
    push->CureveControlType = CureveControlType::ByDistance;
    push->MovementCureve = Curve::EaseInOut();
    push->MovementDis = 2.6f;
    push->LastTime = 0.2f;
    // The push points from the master to the target: with the master at (1, 0, 1) and the target
    // at (1, 0, 4) it is (0, 0, 1), and the target is thrown 2.6 that way in 0.2 seconds.
    push->PushDirection = Normalized(info.DamagedUnit->Position() - Unit().Position());
    info.HitPushData = push;
    SelectorAttackSkill::Hurt(info);
}
