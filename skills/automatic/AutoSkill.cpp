/*
 * Lets a passive skill start itself when an enemy is in range. CheckAutoStart stores the closest
 * enemy for the steps of the run, and OnEndSkill forgets it. The search and UnitsWithin share one
 * select condition, so a subclass that changes it affects both.
 */
#include "skills/automatic/AutoSkill.h"

#include "units/UnitBase.h"
#include "units/selectors/UnitSelectTool.h"

AutoSkill::AutoSkill(std::string name, std::string description, float cooldown, float range)
    : PassiveSkill(std::move(name), std::move(description), cooldown) {
    IsAutoPassiveSkill = true;
    SpellRange = range;
}

void AutoSkill::OnInit() {
    PassiveSkill::OnInit();
    // The condition is built without a master, so it has to get one here before the first search.
    selectCondition.MasterUnit = MasterUnit();
}

bool AutoSkill::CheckAutoStart() {
    // The base check comes first and spares the search while the skill can't start anyway.
    if (!PassiveSkill::CheckAutoStart()) return false;
    closestEnemy =
        UnitSelectTool::GetClosestUnitInSphere(Unit().Position(), SearchRange(), &selectCondition, true);
    return bool(closestEnemy);
}

void AutoSkill::OnEndSkill() {
    closestEnemy = nullptr;
    PassiveSkill::OnEndSkill();
}

std::vector<Ref<UnitBase>> AutoSkill::UnitsWithin(float radius) const {
    return UnitSelectTool::SelectAliveUnitInSphere(Unit().Position(), radius, &selectCondition);
}

float AutoSkill::AngleTo(const UnitBase& other) const {
    return Angle(Unit().object->Forward(), other.Position() - Unit().Position());
}
