#pragma once

#include "skills/chips/ActiveChipSkillBase.h"

// A dash through the enemy. With power it goes on to and fro through the first one that it has hit.
class Skill_JiFengYiShan : public ActiveChipSkillBase {
public:
    Skill_JiFengYiShan();

    void ResetFlagAndParameters() override;

    void OnStart() override;
    void OnStarting() override;
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;
    void OnEndding() override;
    void OnEndSkill() override;

private:
    void Dash(const char* hitBox, float distance);
    void EndSpeedEffect();

    Ref<UnitBase> victim;
    Ref<EffectBase> speedEffect;
    bool isChaining = false;
    float intervalTimer = 0;
};
