// Skills that surround their master with a halo.
#pragma once

#include "skills/PlainSkill.h"
#include "units/selectors/LimitUnitForceSet.h"

class HaloBase;

class HaloSkill : public PassiveSkill {
public:
    void OnInit() override;
    void OnRemove() override;

protected:
    HaloSkill(std::string name, std::string description, float radius, const Type& buff);

    LimitUnitForceSet selectCondition;

private:
    float radius;
    const Type& buff;
    Ref<HaloBase> halo;
};

// All friends but the master itself.
class Skill_InvincibleHalo : public HaloSkill {
public:
    Skill_InvincibleHalo();
};

class Skill_SlowHalo : public HaloSkill {
public:
    Skill_SlowHalo();
};
