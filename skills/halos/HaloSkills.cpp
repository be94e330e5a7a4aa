#include "skills/halos/HaloSkills.h"

#include "skills/SkillConfig.h"
#include "skills/SkillManager.h"
#include "skills/buffs/SpeedBuffs.h"
#include "skills/buffs/StateBuffs.h"
#include "skills/halos/HaloBase.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_InvincibleHalo) {}
REGISTER_COMPONENT(Skill_SlowHalo) {}

HaloSkill::HaloSkill(std::string name, std::string description, float radius, const Type& buff)
    : PassiveSkill(std::move(name), std::move(description)), radius(radius), buff(buff) {}

void HaloSkill::OnInit() {
    PassiveSkill::OnInit();
    selectCondition.MasterUnit = MasterUnit();
    halo =
        Instantiate<HaloBase>(SkillConfig::GetRefObj("Halo"), Ref<SceneObject>(MasterSkillManager()->object));
    halo->SetRange(radius).SetBuffType(buff.Name()).SetLimitCondition(selectCondition).SetIn(this);
}

void HaloSkill::OnRemove() {
    if (halo) halo->Remove();
}

Skill_InvincibleHalo::Skill_InvincibleHalo()
    : HaloSkill("无敌光环", "范围999米内的友军获得无敌", 999, Type::Of<HaloBuff_Invincible>()) {
    selectCondition = {nullptr, LimitUnitForce::Friendly, false, false};
}

Skill_SlowHalo::Skill_SlowHalo()
    : HaloSkill("干扰", "范围4.5米内的敌人减速15%", 4.5f, Type::Of<HaloBuff_Slow>()) {
    InRandomPool = true;
    selectCondition = {nullptr, LimitUnitForce::Enemy, true, true};
}
