#pragma once

#include "skills/SkillBase.h"
#include "skills/SkillTools.h"

// Base of the skills that any unit may have and that need neither a chip nor an item. They are cast without a
// target, and let go of what they hold however their run ends.
class PlainSkill : public SkillBase {
public:
    void OnEndSkill() override;
    void OnRemove() override;

protected:
    static constexpr float AlwaysReady = -1;   // as a cooldown

    // Name and description are keys of texts.
    PlainSkill(std::string name, std::string description, float cooldown, int mana = 0);

    UnitBase& Unit() const;
    void TriggerAttackAnimation();

    HeldStates held;
};

// Works by being there, and is never cast by a button.
class PassiveSkill : public PlainSkill {
protected:
    // Those with a cooldown have a run of their own.
    PassiveSkill(std::string name, std::string description, float cooldown = AlwaysReady);
};
