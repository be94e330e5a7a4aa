#pragma once

#include "skills/units/SkillUnitBase.h"

// Base of the units that the player's items are used through. By itself it only tells its listeners.
class SimpleSkillUnitBase : public SkillUnitBase {};
