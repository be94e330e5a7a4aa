// Skills that add to their master's numbers for as long as it has them. Several of a kind add up.
#pragma once

#include "skills/PlainSkill.h"
#include "units/attributes/UnitAttribute.h"

class StatPassive : public PassiveSkill {
public:
    void OnInit() override;
    void OnRemove() override;

protected:
    static constexpr const char* Blessing = "Skill.Blessing.Name";

    StatPassive(std::string name, std::string description);

    std::shared_ptr<UnitAttributeNode> node = std::make_shared<UnitAttributeNode>();
    float speedShare = 0;   // of what the master has by nature when it gets the skill
};

class Skill_AddMaxHp_Passive : public StatPassive {
public:
    Skill_AddMaxHp_Passive() : StatPassive(Blessing, "提升1点生命值上限") { node->Hp = 1; }
};

class Skill_AddMaxMp_Passive : public StatPassive {
public:
    Skill_AddMaxMp_Passive() : StatPassive(Blessing, "提升20点魔法上限") { node->Mp = 20; }
};

class Skill_AddSpd_Passive : public StatPassive {
public:
    Skill_AddSpd_Passive() : StatPassive(Blessing, "提升10%的基础移动") { speedShare = 0.1f; }
};

class Skill_AddSpdStrong_Passive : public StatPassive {
public:
    Skill_AddSpdStrong_Passive();
};

// Nothing slows its master either.
class Skill_AddSpdAntiSlow_Passive : public StatPassive {
public:
    Skill_AddSpdAntiSlow_Passive();
    void OnInit() override;
    void OnRemove() override;
};
