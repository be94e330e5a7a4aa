#pragma once

#include "skills/PlainSkill.h"

// Its master begins without mana, and gains and loses it with the audience's excitement.
class Skill_GetMpFromAudience : public PassiveSkill {
public:
    Skill_GetMpFromAudience() : PassiveSkill("游戏模式技能-能量获取", "观众情绪提升的时候/获得等值魔法") {}
    void OnInit() override;
    void OnStart() override;
};
