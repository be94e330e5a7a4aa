#include "skills/passive/StatPassives.h"

#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_AddMaxHp_Passive) {}
REGISTER_COMPONENT(Skill_AddMaxMp_Passive) {}
REGISTER_COMPONENT(Skill_AddSpd_Passive) {}
REGISTER_COMPONENT(Skill_AddSpdStrong_Passive) {}
REGISTER_COMPONENT(Skill_AddSpdAntiSlow_Passive) {}

StatPassive::StatPassive(std::string name, std::string description)
    : PassiveSkill(std::move(name), std::move(description)) {
    LimitOne = false;
}

void StatPassive::OnInit() {
    PassiveSkill::OnInit();
    node->MoveSpd = speedShare * Unit().UnitStatus().MoveSpd;
    Unit().AddBuffNode(node);
}

void StatPassive::OnRemove() { Unit().RemoveBuffNode(node); }

Skill_AddSpdStrong_Passive::Skill_AddSpdStrong_Passive() : StatPassive("迅捷", "提升20%的基础移动") {
    InRandomPool = true;
    speedShare = 0.2f;
}

Skill_AddSpdAntiSlow_Passive::Skill_AddSpdAntiSlow_Passive()
    : StatPassive("自由行者", "提升15%的基础移动并且免疫减速的Buff") {
    InRandomPool = true;
    speedShare = 0.15f;
}

void Skill_AddSpdAntiSlow_Passive::OnInit() {
    StatPassive::OnInit();
    Unit().AddBlockFactor(BuffFactor::Slow);
}

void Skill_AddSpdAntiSlow_Passive::OnRemove() {
    StatPassive::OnRemove();
    Unit().RemoveBlockFactor(BuffFactor::Slow);
}
