#pragma once

#include "skills/chips/ActiveChipSkillBase.h"

// A crushing blow after a moment of gathering; with power three.
class Skill_JiXianBengJie : public ActiveChipSkillBase {
public:
    Skill_JiXianBengJie();

    void OnStarting() override;
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;
};
