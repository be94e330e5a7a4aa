#pragma once

#include "skills/SkillBase.h"

// Base of the things that the player carries and uses with the prop button.
class PropSkillBase : public SkillBase {
public:
    PropSkillBase();

    bool isPlayingSkill = false;   // it can't be cast again meanwhile
};
