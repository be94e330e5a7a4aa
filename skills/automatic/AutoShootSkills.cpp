/*
 * Fires bullets from skills that start by themselves. AutoSkill picks the closest enemy before the
 * run, and AutoShootSkill then shoots towards it or straight ahead; its subclasses only set values
 * in their constructors. Skill_AutoLightSpark has its own effect instead and sends a spark at each
 * enemy in range.
 */
#include "skills/automatic/AutoShootSkills.h"

#include "units/UnitBase.h"
#include "units/bullets/DestructionLight.h"

REGISTER_COMPONENT(Skill_AutoFireBall) {}
REGISTER_COMPONENT(Skill_AutoLight) {}
REGISTER_COMPONENT(Skill_AutoLight_Fast) {}
REGISTER_COMPONENT(Skill_AutoSpawnSpiderNet) {}
REGISTER_COMPONENT(Skill_AutoStinger) {}
REGISTER_COMPONENT(Skill_AutoLightSpark) {}

void AutoShootSkill::OnStartEffect() {
    AutoSkill::OnStartEffect();
    // The enemy found at the start may be gone by now, in which case the shot goes straight ahead.
    bool hasAim = aims && closestEnemy;
    SkillTools::Shoot(*this, shot,
                      hasAim ? closestEnemy->Position() - Unit().Position() : Unit().object->Forward());
}

Skill_AutoFireBall::Skill_AutoFireBall()
    : AutoShootSkill("自动火球术", "每1秒自动发射一枚火球\\n范围伤害1", 1, 5) {
    CostMana = 5;
    // At speed 13 for 1.5 seconds the ball can fly 19.5, well past the 5 within which an enemy
    // sets it off.
    shot = {"Bullet_FireBall", 1.5f, 13};
}

Skill_AutoLight::Skill_AutoLight() : AutoShootSkill("流光飞舞", "自动向周围6米内的敌人发射持续3s光线", 6, 6) {
    InRandomPool = true;
    shot = SkillTools::Light(3);
}

// The base constructor runs first, so the light, the range of 6 and the place in the random pool
// are kept; only the name and the cooldown change, from 6 seconds to 3.
Skill_AutoLight_Fast::Skill_AutoLight_Fast() {
    SkillName = "流光乱舞";
    SkillCd = 3;
}

Skill_AutoSpawnSpiderNet::Skill_AutoSpawnSpiderNet()
    : AutoShootSkill("自动编织", "每5秒构造一个蛛网(当施法范围内存有敌人的时候才会触发)", 5, 8) {
    // Height 0 lays the net at the master's feet, and the speed left at 0 keeps that of the
    // template.
    shot = {.bullet = "BulletTrap_SpiderNet", .lifeTime = 10, .height = 0};
    // An enemy in range is still needed to start the skill, but the shot doesn't turn towards it.
    aims = false;
}

Skill_AutoStinger::Skill_AutoStinger() : AutoShootSkill("毒刺", "自动发射一枚毒刺\\n命中单位伤害1", 5, 8) {
    SkillAffectLastTime = 0.2f;
    shot = {"Bullet_Stinger", 2, 8};
    aims = false;
}

Skill_AutoLightSpark::Skill_AutoLightSpark()
    : AutoSkill("光能反击", "碰到怪物的时候,自身范围5对所有敌人造成1点伤害", 20, 5) {
    InRandomPool = true;
}

void Skill_AutoLightSpark::OnStartEffect() {
    AutoSkill::OnStartEffect();
    const SkillTools::Shot spark{"Bullet_FollowTargetLight", 0.5f, DestructionLight::DefaultSpeed, 2};
    // SearchRange decides when the skill starts, SpellRange who is hit: an enemy at 4 doesn't set
    // it off, but gets a spark once another comes within 1.5.
    for (const Ref<UnitBase>& target : UnitsWithin(SpellRange)) {
        SkillTools::Shoot(*this, spark, target->Position() - Unit().Position())->SetTarget(target);
    }
}
