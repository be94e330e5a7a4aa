#pragma once

#include "skills/automatic/AutoSkill.h"

// Makes its master and all its friends faster now and then, whether or not an enemy is near.
class Skill_AutoRangeSpdUp : public AutoSkill {
public:
    float EffectRange = 99;
    float ChangeCount = 2;   // units a second
    float LastTime = 3;

    Skill_AutoRangeSpdUp();
    bool CheckAutoStart() override { return SkillBase::CheckAutoStart(); }
    void OnStarting() override;
    void OnStartEffect() override;
};
