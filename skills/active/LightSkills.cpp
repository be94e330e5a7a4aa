/*
 * Fires a ring of destruction lights, or walks the shared list of lights and enchants the active
 * ones. The enchanting skills do their work in one pass when the effect starts, so a light fired
 * later gets nothing from them.
 */
#include "skills/active/LightSkills.h"

#include "engine/Random.h"
#include "units/bullets/DestructionLight.h"

REGISTER_COMPONENT(Skill_CrazyDestructionLight) {}
REGISTER_COMPONENT(Skill_StrengthenLightPower) {}
REGISTER_COMPONENT(Skill_StrengthenLightSpeed) {}

static constexpr float EnchantmentTime = 8;

Skill_CrazyDestructionLight::Skill_CrazyDestructionLight()
    : PlainSkill("极光乱舞", "自身周围各个方向释放一道持续5秒的毁灭之光", 180) {
    skillHotButton = SkillHotButton::Jump;
}

void Skill_CrazyDestructionLight::OnStartEffect() {
    PlainSkill::OnStartEffect();
    for (int i = 1; i <= 8; ++i) {
        // Steps of 45 degrees go round the full circle, and each light strays by up to 15: for i =
        // 2 the angle lies between 75 and 105. Neighbours thus stay at least 15 degrees apart. The
        // angles count from the world's forward, not from the master's facing.
        auto angle = static_cast<float>(i * 45 + Random::Range(-15, 15));
        SkillTools::Shoot(*this, SkillTools::Light(5), AngleAxis(angle, Up) * Forward);
    }
}

void Skill_StrengthenLightPower::OnStartEffect() {
    PlainSkill::OnStartEffect();
    for (const Ref<DestructionLight>& light : DestructionLight::AllDestructionLightList) {
        // The list can hold empty entries and lights that are switched off; both are passed over.
        if (light && light->object->IsActive())
            light->Enchant({.damage = 1, .pierces = true}, EnchantmentTime);
    }
}

void Skill_StrengthenLightSpeed::OnStartEffect() {
    PlainSkill::OnStartEffect();
    for (const Ref<DestructionLight>& light : DestructionLight::AllDestructionLightList) {
        // The bonus is the speed the light has at this moment, which makes it 100 percent: 10 for
        // a light that flies at 10.
        if (light && light->object->IsActive()) light->Enchant({.speed = light->Speed()}, EnchantmentTime);
    }
}
