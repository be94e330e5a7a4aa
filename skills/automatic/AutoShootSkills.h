// Skills that shoot by themselves when an enemy is near.
#pragma once

#include "skills/automatic/AutoSkill.h"

class AutoShootSkill : public AutoSkill {
public:
    void OnStartEffect() override;

protected:
    using AutoSkill::AutoSkill;

    SkillTools::Shot shot;
    bool aims = true;   // at the closest enemy; otherwise straight ahead
};

class Skill_AutoFireBall : public AutoShootSkill {
public:
    Skill_AutoFireBall();
};

class Skill_AutoLight : public AutoShootSkill {
public:
    Skill_AutoLight();
};

class Skill_AutoLight_Fast : public Skill_AutoLight {
public:
    Skill_AutoLight_Fast();
};

class Skill_AutoSpawnSpiderNet : public AutoShootSkill {
public:
    Skill_AutoSpawnSpiderNet();
};

class Skill_AutoStinger : public AutoShootSkill {
public:
    Skill_AutoStinger();
};

// When an enemy comes very close, a spark flies at each one around.
class Skill_AutoLightSpark : public AutoSkill {
public:
    Skill_AutoLightSpark();
    void OnStartEffect() override;

protected:
    float SearchRange() const override { return 1.5f; }
};
