#pragma once

#include "engine/Component.h"

// Base of everything that a unit can do on purpose.
class SkillBase : public Component {};

// The skills of a unit, which are components below it.
class SkillManager : public Component {
public:
    // By the short name of its class; none when the unit lacks it.
    Ref<SkillBase> FindSkill(std::string_view typeShortName) const;
};
