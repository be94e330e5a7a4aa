// Skills that give back hit points, mana or time.
#pragma once

#include "skills/PlainSkill.h"

class HealSkill : public PlainSkill {
public:
    void OnStartEffect() override;

protected:
    using PlainSkill::PlainSkill;
    int hitPoints = 2;
};

class Skill_HealHpFast : public HealSkill {
public:
    Skill_HealHpFast() : HealSkill("快速治疗", "恢复1点生命值", 2, 25) {}
};

class Skill_HealHpStrong : public HealSkill {
public:
    Skill_HealHpStrong() : HealSkill("强效治疗", "恢复2点生命值", 20, 35) {}
};

// Starts by itself, only for a master who is hurt.
class Skill_AutoHealHp : public HealSkill {
public:
    Skill_AutoHealHp();
    bool CheckAvailable() override;
};

class Skill_HealMp : public PlainSkill {
public:
    Skill_HealMp() : PlainSkill("魔力恢复", "恢复60点魔法值", 60) {}
    void OnStartEffect() override;
};

class Skill_Recover : public PlainSkill {
public:
    Skill_Recover() : PlainSkill("全能恢复", "恢复全部魔法和生命", 120, 20) {}
    void OnStartEffect() override;
};

// Ends the cooldowns of all other skills.
class Skill_RefreshSkill : public PlainSkill {
public:
    Skill_RefreshSkill() : PlainSkill("刷新", "恢立刻刷新其他技能CD", 60, 10) {}
    void OnStartEffect() override;
};
