#pragma once

#include "skills/chips/ActiveChipSkillBase.h"

// A wave from the blade. With power three fans of three, seen from a camera of its own.
class Skill_CiYuanJianQi : public ActiveChipSkillBase {
public:
    Skill_CiYuanJianQi();

    void OnStarting() override;
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;
    void OnEndSkill() override;

private:
    void StartCloseUp();
    void CreateBladeWave();

    bool hasCamera = false;
};
