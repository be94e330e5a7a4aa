/*
 * Keeps the dash in an endless cooldown while the state lasts; leaving the state puts the ordinary
 * cooldown in its place.
 */
#include "skills/player/SetDashInCD.h"

#include "skills/SkillManager.h"
#include "skills/player/Action_Dash.h"
#include "units/UnitBase.h"

REGISTER_RECORD(SetDashInCD) {}

void SetDashInCD::OnEnter(const StateInfo&) {
    Ref<UnitBase> unit = Master();
    dash = unit ? unit->SkillManager()->FindSkill<Action_Dash>() : nullptr;
    if (dash) dash->SetInCd(SkillBase::Endless);
}

void SetDashInCD::OnExit(const StateInfo&) {
    if (dash) dash->SetInCd();
}
