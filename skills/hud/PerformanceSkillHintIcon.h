#pragma once

#include "skills/hud/SkillHintIcon.h"

class Action_Performance;
class Label;

// Also says how many shows are left.
class PerformanceSkillHintIcon : public SkillHintIcon {
public:
    Ref<Label> useCountLabel;

    void InitTargetSkill() override;

protected:
    bool IsPressInVain() const override;

private:
    void OnUseCountChanged(int useCount);

    Ref<Action_Performance> m_PerformanceSkill;
};
