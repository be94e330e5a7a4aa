#pragma once

#include "skills/units/DamageSkillUnitBase.h"

// A tail that spits fire; its hit box is "Fire".
class BossFTailFireUnit : public DamageSkillUnitBase {
public:
    void StartWork() override;
};
