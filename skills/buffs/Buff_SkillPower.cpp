/*
 * Shows an effect on the chest; with the default LastTime of 0 the buff stays until it is removed.
 */
#include "skills/buffs/Buff_SkillPower.h"

#include "units/UnitBase.h"

REGISTER_COMPONENT(Buff_SkillPower) {}

void Buff_SkillPower::OnAdd(Ref<BuffMgrComponent> manager) {
    BuffBase::OnAdd(manager);
    ShowEffect("SkillPowerBuff", Unit().AttachPoints.Chest);
}
