#pragma once

#include "skills/units/SimpleSkillUnitBase.h"

#include <string>

class AtkActionController;

// Strikes with hit boxes of its own, in the name of its master.
class DamageSkillUnitBase : public SimpleSkillUnitBase {
public:
    Ref<AtkActionController> m_AttackController;

    void SetIn(Ref<UnitBase> master) override;
    void DoAttack(const std::string& attackName);
    void StopAttack(const std::string& attackName);
};
