// Skills that let destruction lights loose or enchant those that fly, whoever has fired them.
#pragma once

#include "skills/PlainSkill.h"

// Eight lights, one in each direction.
class Skill_CrazyDestructionLight : public PlainSkill {
public:
    Skill_CrazyDestructionLight();
    void OnStartEffect() override;
};

class Skill_StrengthenLightPower : public PlainSkill {
public:
    Skill_StrengthenLightPower()
        : PlainSkill("高能附魔", "为所有毁灭之光提升1点伤害,并且穿透敌人,持续8s(只对已经存在的光线生效)", 20,
                     15) {}
    void OnStartEffect() override;
};

class Skill_StrengthenLightSpeed : public PlainSkill {
public:
    Skill_StrengthenLightSpeed()
        : PlainSkill("急速附魔", "为所有毁灭之光提升100%的速度,持续8s(只对已经存在的光线生效)", 20, 20) {}
    void OnStartEffect() override;
};
