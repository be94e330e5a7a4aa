/*
 * Creates a shield for the master when the effect starts, and removes the skill when its run ends.
 * The shield is an object of its own that follows the master's chest, so it doesn't need the skill
 * afterwards.
 */
#include "skills/active/Skill_Shield.h"

#include "core/templates/BattlePrefabRepertory.h"
#include "engine/Templates.h"
#include "skills/units/ShieldItem.h"

REGISTER_COMPONENT(Skill_Shield) {}

Skill_Shield::Skill_Shield() {
    SkillName = "护盾";
    SkillDesc = "薇妮的护盾技能";
    SkillIcon = "能量护盾";
    CastType = SkillCastType::NoneTarget;
    SkillEndLastTime = 0.1f;
    IsTempRewardSkill = true;
    ExtraModelName = "ShieldModel";
}

void Skill_Shield::OnStartEffect() {
    PropSkillBase::OnStartEffect();
    Ref<ShieldItem> shield =
        Instantiate<ShieldItem>(BattlePrefabRepertory::instance->skillShieldPrefab, Ref<SceneObject>(object));
    shield->SetFollowTarget(MasterUnit()->AttachPoints.Chest);
    shield->SetProtectUnit(MasterUnit());
}

void Skill_Shield::OnEndSkill() {
    PropSkillBase::OnEndSkill();
    // Comes after the base class has closed the run, which still needs the skill in place. One run
    // uses up the item.
    Remove();
}
