#pragma once

#include "skills/PlainSkill.h"
#include "units/selectors/LimitUnitForceSet.h"

// Base of the skills that cast themselves whenever they are ready and an enemy is near.
class AutoSkill : public PassiveSkill {
public:
    void OnInit() override;
    bool CheckAutoStart() override;
    void OnEndSkill() override;

protected:
    AutoSkill(std::string name, std::string description, float cooldown, float range);

    virtual float SearchRange() const { return SpellRange; }
    std::vector<Ref<UnitBase>> UnitsWithin(float radius) const;
    float AngleTo(const UnitBase& other) const;   // degrees off the master's facing

    LimitUnitForceSet selectCondition{nullptr, LimitUnitForce::Enemy, true, true};
    Ref<UnitBase> closestEnemy;   // that has started this run
};
