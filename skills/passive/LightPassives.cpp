#include "skills/passive/LightPassives.h"

#include "core/util/CommonUtil.h"
#include "core/util/MessageBus.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "skills/SkillManager.h"
#include "skills/active/SelectorAttacks.h"
#include "units/UnitBase.h"
#include "units/bullets/DestructionLight.h"

REGISTER_COMPONENT(Skill_AddExtraFireBall) {}
REGISTER_COMPONENT(Skill_CreateLightOnHitBall_Passive) {}
REGISTER_COMPONENT(Skill_LightAddDamage_Passive) {}
REGISTER_COMPONENT(Skill_LightAddLastTime_Passive) {}
REGISTER_COMPONENT(Skill_LightAddSpd_Passive) {}
REGISTER_COMPONENT(Skill_LightUpgradeCri_Passive) {}
REGISTER_COMPONENT(Skill_LightExtraBirthOnHitOhter_Passive) {}
REGISTER_COMPONENT(Skill_LightUpOnCri_Passive) {}

// --- More to shoot

Skill_AddExtraFireBall::Skill_AddExtraFireBall()
    : PassiveSkill("火球术", "在释放火焰攻击的时候向鼠标位置发射一枚火球\\n范围伤害1", 0) {
    InRandomPool = true;
}

void Skill_AddExtraFireBall::OnInit() {
    PassiveSkill::OnInit();
    MasterSkillManager()->OnStartSkillEffectEvent.Add(this, [this](Ref<SkillBase> skill) {
        if (skill->GetType().Is<Skill_Attack_Fire>()) StartSkill();
    });
}

void Skill_AddExtraFireBall::OnStartEffect() {
    PassiveSkill::OnStartEffect();
    Ref<BulletBase> ball = SkillTools::Shoot(*this, {"Bullet_FireBall", 0.3f, 20}, Unit().object->Forward());
    Vec3 aim = CommonUtil::GetMousePositionOnGround();
    if (aim != Zero) ball->SetForward(Flat(aim - ball->Position()));
}

Skill_CreateLightOnHitBall_Passive::Skill_CreateLightOnHitBall_Passive()
    : PassiveSkill("踢球送激光", "当咸鱼攻击命中球体会将球体作为毁灭之光发射") {
    InterruptType.SetNoInterrupt();
}

void Skill_CreateLightOnHitBall_Passive::OnInit() {
    PassiveSkill::OnInit();
    MessageBus::Of<UnitDamageInfo>("GameEvent_LightBallOnHit").Add(this, [this](const UnitDamageInfo& hit) {
        if (!hit.DamageSource || hit.DamageSource->GetOwner() != MasterUnit()) return;
        lightDirection = Flat(hit.DamagedUnit->Position() - Unit().Position());
        StartSkill();
    });
}

void Skill_CreateLightOnHitBall_Passive::OnStartEffect() {
    PassiveSkill::OnStartEffect();
    SkillTools::Shoot(*this, SkillTools::Light(1.5f), lightDirection);
}

// --- Better lights

LightPassive::LightPassive(std::string name, std::string description, Moment moment, bool inRandomPool)
    : PassiveSkill(std::move(name), std::move(description)), moment(moment) {
    InRandomPool = inRandomPool;
}

void LightPassive::OnInit() {
    PassiveSkill::OnInit();
    if (moment == Moment::Launch) {
        MasterSkillManager()->OnBulletStartEvent.Add(this, &LightPassive::OnBullet);
        return;
    }
    const char* message =
        moment == Moment::Hit ? "BulletEvent_AnyBulletCauseDamage" : "BulletEvent_AnyBulletGetCriticalDamage";
    MessageBus::Of<Ref<BulletBase>>(message).Add(this, &LightPassive::OnBullet);
}

void LightPassive::OnBullet(Ref<BulletBase> bullet) {
    auto* light = CastComponent<DestructionLight>(bullet.Get());
    if (light && light->MasterUnit == MasterUnit()) Change(*light);
}

void Skill_LightAddDamage_Passive::Change(DestructionLight& light) {
    auto node = std::make_shared<BulletAttributeNode>();
    node->Damage = 1;
    light.AddBuffNode(node);
}

void Skill_LightUpgradeCri_Passive::Change(DestructionLight& light) {
    auto node = std::make_shared<BulletAttributeNode>();
    node->CriChance = 0.25f;
    light.AddBuffNode(node);
}

void Skill_LightAddLastTime_Passive::Change(DestructionLight& light) {
    light.ResetDefaultParameters(light.SpeedBase(), 1.5f * light.LifeTimeBase());
}

void Skill_LightAddSpd_Passive::Change(DestructionLight& light) {
    light.ResetDefaultParameters(2 * light.SpeedBase(), light.LifeTimeBase());
}

void Skill_LightExtraBirthOnHitOhter_Passive::Change(DestructionLight& light) {
    constexpr float Chance = 0.15f;
    if (!light.ActiveBirthOnHitSkill || Random::Value() > Chance) return;
    Ref<BulletBase> split =
        SkillTools::Shoot(*this, SkillTools::Light(2), light.object->Right(), light.Position());
    split->Get<DestructionLight>()->ActiveBirthOnHitSkill = false;
    Log::Info("Extra Birth");
}

void Skill_LightUpOnCri_Passive::Change(DestructionLight& light) {
    light.Enchant({.speed = light.Speed(), .pierces = true}, 0.5f);
}
