#include "skills/passive/Skill_GetMpFromAudience.h"

#include "arena/audience/AudienceManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_GetMpFromAudience) {}

void Skill_GetMpFromAudience::OnInit() {
    PassiveSkill::OnInit();
    Unit().UnitStatus().SetMpCur(0);
}

void Skill_GetMpFromAudience::OnStart() {
    if (!MasterUnit() || !AudienceManager::instance) return;
    AudienceManager::instance->OnExiteChangeEvent.Add(this, [this](float change) {
        Unit().UnitStatus().SetMpCur(Unit().UnitStatus().MpCur() + Truncate(change));
    });
}
