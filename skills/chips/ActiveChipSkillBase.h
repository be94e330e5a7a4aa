#pragma once

#include "skills/SkillTools.h"
#include "skills/chips/ChipSkillBase.h"

#include <span>

// Base of the special attacks that a charged attack lets loose. A skill-power buff makes the next one
// stronger, with a close-up, and is used up by it.
class ActiveChipSkillBase : public ChipSkillBase {
public:
    bool useCustomVirtualCamera = false;   // instead of the usual close-up

    int SkillPowerLevel() const;   // 2 with the buff, otherwise 1
    virtual void ResetFlagAndParameters() { waveIndex = 0; }

    void OnStarting() override;
    void OnStartEffect() override;
    void OnEndSkill() override;
    void OnRemove() override;

protected:
    ActiveChipSkillBase();

    bool IsPowered() const { return SkillPowerLevel() > 1; }
    void Play(const char* state);
    void Strike(const char* hitBox);
    // The unit does nothing else until the run ends, and stands idle then.
    void TakeOverUnit();
    // True once for each of the moments, one at a time. Without power only the first counts.
    bool IsWaveDue(float timer, std::span<const float> moments);

    HeldStates held;

private:
    size_t waveIndex = 0;
    bool isZoomedIn = false;
    bool hasTakenOver = false;
};

// Prototypes: a cast is over at once.
class Skill_XuanFengHuiXuan : public ActiveChipSkillBase {};
class Skill_CiTieXiYin : public ActiveChipSkillBase {};
class Skill_NengLiangLiRen : public ActiveChipSkillBase {};
