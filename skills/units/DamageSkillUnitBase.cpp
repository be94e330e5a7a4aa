/*
 * Passes attacks by name to a controller found below the unit. SetIn has to come first, since it
 * finds the controller and gives it the master; without a controller, both attack calls do
 * nothing.
 */
#include "skills/units/DamageSkillUnitBase.h"

#include "units/UnitBase.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(DamageSkillUnitBase) {
    Operation("DoAttack", &DamageSkillUnitBase::DoAttack);
    Operation("StopAttack", &DamageSkillUnitBase::StopAttack);
}

void DamageSkillUnitBase::SetIn(Ref<UnitBase> master) {
    SimpleSkillUnitBase::SetIn(master);
    m_AttackController = object->GetBelow<AtkActionController>(Which::All);
    if (m_AttackController) m_AttackController->SetIn(master);
}

void DamageSkillUnitBase::DoAttack(const std::string& attackName) {
    if (m_AttackController) m_AttackController->DoAtk(attackName);
}

void DamageSkillUnitBase::StopAttack(const std::string& attackName) {
    if (m_AttackController) m_AttackController->StopAtk(attackName);
}
