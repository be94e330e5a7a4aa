#include "bosses/boss13/Boss13Core.h"

#include "arena/audience/AudienceManager.h"
#include "bosses/UnitPart.h"
#include "bosses/boss13/Boss13Controller.h"

REGISTER_COMPONENT(Boss13Core) {
    Field("sword", &Boss13Core::sword);
    Field("gun", &Boss13Core::gun);
    Field("controller", &Boss13Core::m_Boss13Controller);
    Operation("IsSwordAlive", &Boss13Core::IsSwordAlive);
    Operation("IsGunAlive", &Boss13Core::IsGunAlive);
    Operation("GetFloatingCannonAliveCount", &Boss13Core::GetFloatingCannonAliveCount);
}

bool Boss13Core::IsSwordAlive() const { return sword->IsAlive(); }
bool Boss13Core::IsGunAlive() const { return gun->IsAlive(); }

int Boss13Core::GetFloatingCannonAliveCount() const {
    return static_cast<int>(m_Boss13Controller->floatingCannons.size());
}

void Boss13Core::DeadAction() {
    BossCoreBase::DeadAction();
    if (AudienceManager::instance) AudienceManager::instance->OnBossDead("_Fake");
}
