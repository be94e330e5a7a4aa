#include "bosses/peddler/G1Boss_SummonedUnitBase.h"

#include "arena/audience/AudienceManager.h"
#include "battle/matches/performance/PMC_SpawnEnemy.h"
#include "bosses/peddler/G1BossActionMgrComponent.h"
#include "bosses/peddler/G1BossController.h"
#include "engine/Scenes.h"
#include "engine/Timers.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "units/enemies/SimpleEnemyAiBase.h"

REGISTER_COMPONENT(G1Boss_SummonedUnitBase) {
    Field("delay", &G1Boss_SummonedUnitBase::DelayActiveAi);
    Field("hpShare", &G1Boss_SummonedUnitBase::hpShare);
}
REGISTER_COMPONENT(G1BossRobot_PM) { Field("excitement", &G1BossRobot_PM::emotionDelta); }

void G1Boss_SummonedUnitBase::OnBeSummoned() {
    m_HasGetGround = false;
    _simpleAi = Get<SimpleEnemyAiBase>();
    m_G1BossActionMgrComponent = Scenes::Find<G1BossActionMgrComponent>();
    if (Ref<UnitBase> boss = Master()) {
        ResetDefaultStatus(Ceiling(boss->HpMax() * hpShare), boss->UnitStatus().AttackMax);
    }
    if (Agent()) Agent()->SetEnabled(false);
    GhostState.SetState(true);
    auto wake = [this] {
        if (IsAlive()) StartWork();
    };
    Timers::After(DelayActiveAi, wake, this);
}

void G1Boss_SummonedUnitBase::StartWork() {
    _simpleAi->StartAi();
    GhostState.SetState(false);
    if (Agent()) Agent()->SetEnabled(true);
}

// One that has legs runs after its target.
void G1Boss_SummonedUnitBase::OnUpdate() {
    SummonedUnitBase::OnUpdate();
    if (!Agent() || !_simpleAi || !_simpleAi->Target) return;
    Agent()->SetStopped(IsDead() || ForbidMoveOrderState.IsActive());
    Agent()->SetDestination(_simpleAi->Target->Position());
}

void G1Boss_SummonedUnitBase::Damaged(const UnitDamageInfo& info) {
    SummonedUnitBase::Damaged(info);
    Ref<UnitBase> attacker = info.DamageSource ? info.DamageSource->GetOwner() : nullptr;
    if (attacker && attacker->Get<G1BossController>()) _waitGetGroundAndKillSelf = true;
}

void G1Boss_SummonedUnitBase::OnGetGrounded(bool isHitFlyGetGrounded) {
    if (std::exchange(m_HasGetGround, true)) return;
    Sound::Post("Play_BOSSG_RobotLand", object);
    SummonedUnitBase::OnGetGrounded(isHitFlyGetGrounded);
    if (isHitFlyGetGrounded && _waitGetGroundAndKillSelf && IsAlive()) KillSelf();
}

void G1Boss_SummonedUnitBase::DeadAction() {
    if (_simpleAi) _simpleAi->StopAi();
    GhostState.SetState(true);   // a wreck that waits for its fuse is in nobody's way
    SummonedUnitBase::DeadAction();
}

void G1Boss_SummonedUnitBase::DeadOver() {
    SummonedUnitBase::DeadOver();
    if (m_G1BossActionMgrComponent) --m_G1BossActionMgrComponent->allRobotUnitCount;
    object->Destroy();
}

void G1BossRobot_PM::OnBeSummoned() {
    G1Boss_SummonedUnitBase::OnBeSummoned();
    PMC_SpawnEnemy::AddEnemy(this);
}

void G1BossRobot_PM::DeadOver() {
    G1Boss_SummonedUnitBase::DeadOver();
    PMC_SpawnEnemy::RemoveEnemy(this);
    if (AudienceManager::instance)
        AudienceManager::instance->ChangeExciteCount(static_cast<float>(emotionDelta));
}
