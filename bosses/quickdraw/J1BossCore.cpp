#include "bosses/quickdraw/J1BossCore.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "bosses/guns/CeaseFire.h"
#include "engine/animation/Animator.h"
#include "engine/trees/BehaviourTree.h"

REGISTER_COMPONENT(J1GatlinGunPart) { Field("look", &J1GatlinGunPart::look); }

REGISTER_COMPONENT(J1BossCore) {
    Field("gatling", &J1BossCore::gatlinGunPart);
    Field("hat", &J1BossCore::hatPart);
    Operation("isGatlinAlive", &J1BossCore::isGatlinAlive);
    Operation("isHatAlive", &J1BossCore::isHatAlive);
    Operation("HoldFire", &J1BossCore::HoldFire);
}

void J1GatlinGunPart::SetInHand(bool isInHand) {
    look->SetActive(isInHand);
    Get<Collider>()->SetEnabled(isInHand);
}

void J1GatlinGunPart::DeadAction() {
    UnitPart::DeadAction();
    SetInHand(false);
    Core->Animator()->SetFloat("BossStatus", 0);
    Core->Get<J1BossCore>()->Stiff();
}

void J1BossCore::OnCreate() {
    BossCoreBase::OnCreate();
    if (BattleManager::challengeBattleIndex == 1) gatlinGunPart->Destructible = false;
}

void J1BossCore::Stiff() {
    HoldFire();
    Animator()->SetTrigger("Stiff");
    AIScript()->SetVariable("IsStiff", true);
}

void J1BossCore::HoldFire() { CeaseFire(*object); }

void J1BossCore::Damaged(const UnitDamageInfo& info) {
    m_LastDamageInfo = info;
    BossCoreBase::Damaged(info);
}

void J1BossCore::DeadAction() {
    BossCoreBase::DeadAction();
    HoldFire();
    if (!AudienceManager::instance) return;
    AudienceManager::instance->OnBossDead(m_LastDamageInfo.damageName == "PlayerDualBullet" ? "_Dual" : "");
}
