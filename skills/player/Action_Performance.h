#pragma once

#include "skills/SkillBase.h"

// The player's show for the audience.
class Action_Performance : public SkillBase {
public:
    int useCount = 1;   // shows left in this battle

    Action_Performance() { skillHotButton = SkillHotButton::Perform; }
};
