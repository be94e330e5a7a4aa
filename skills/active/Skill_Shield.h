#pragma once

#include "props/PropSkillBase.h"

// An item: a shield that keeps the player invincible, and outlives this skill by its own timer.
class Skill_Shield : public PropSkillBase {
public:
    Skill_Shield();
    void OnStartEffect() override;
    void OnEndSkill() override;
};
