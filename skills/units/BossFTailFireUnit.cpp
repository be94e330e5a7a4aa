/*
 * Attacks with its hit box as soon as work starts.
 */
#include "skills/units/BossFTailFireUnit.h"

REGISTER_COMPONENT(BossFTailFireUnit) {}

void BossFTailFireUnit::StartWork() {
    DamageSkillUnitBase::StartWork();
    DoAttack("Fire");
}
