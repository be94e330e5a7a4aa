#include "battle/matches/performance/PMC_SpawnEnemy.h"

#include "battle/BattleManager.h"
#include "battle/TimeInFight.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/trees/TreeTask.h"
#include "units/UnitBase.h"

#include <algorithm>

using SucceedCondition = PMC_SpawnEnemy::SucceedCondition;

REGISTER_ENUM(SucceedCondition) {
    Member("KillCount", SucceedCondition::KillCount);
    Member("Time", SucceedCondition::Time);
}

REGISTER_COMPONENT(PMC_SpawnEnemy) {
    Field("goal", &PMC_SpawnEnemy::succeedCondition);
    Field("kills", &PMC_SpawnEnemy::needKilledEnemyCount);
    Field("seconds", &PMC_SpawnEnemy::winTime);
    Operation("AliveCount", &PMC_SpawnEnemy::AliveCount);
}

// The step of a match's tree after its last wave.
class SpawnFinish : public TreeTask {
public:
    void OnStart() override { PMC_SpawnEnemy::spawnFinishFlag = true; }
};

REGISTER_RECORD(SpawnFinish) {}

void PMC_SpawnEnemy::RemoveEnemy(Ref<UnitBase> enemy) {
    std::erase(m_AliveEnemyList, enemy);
    if (TimeInFight::IsPlayerUp()) ++killCount;
}

bool PMC_SpawnEnemy::CheckCanSummon() {
    // Those of an earlier scene have gone without dying.
    std::erase_if(m_AliveEnemyList, [](const Ref<UnitBase>& enemy) { return !enemy; });
    return std::ssize(m_AliveEnemyList) < MAX_SUMMON_ENEMY;
}

void PMC_SpawnEnemy::KillAllEnemies() {
    for (const Ref<UnitBase>& enemy : std::exchange(m_AliveEnemyList, {})) {
        if (enemy && enemy->IsAlive()) enemy->SetDead();
    }
}

void PMC_SpawnEnemy::OnStart() {
    PerformanceMatchControllerBase::OnStart();
    BattleManager::OnBattleEnded.Add(this, &PMC_SpawnEnemy::OnBattleEnded);
}

void PMC_SpawnEnemy::OnGameStarted() {
    PerformanceMatchControllerBase::OnGameStarted();
    killCount = 0;
    heldOut = 0;
    s_NeedKilledEnemyCount = needKilledEnemyCount;
    spawnFinishFlag = false;
    m_AliveEnemyList.clear();
    if (Ref<BehaviourTree> waves = Get<BehaviourTree>()) waves->SetEnabled(true);
}

void PMC_SpawnEnemy::OnBattleEnded(bool win) {
    if (Ref<BehaviourTree> waves = Get<BehaviourTree>()) waves->Stop();
    if (win) KillAllEnemies();
}

void PMC_SpawnEnemy::OnUpdate() {
    if (!IsRunning() || BattleManager::instance->hasEnd) return;
    if (succeedCondition == SucceedCondition::Time)
        return SetProgress((heldOut += TimeInFight::Delta()) / winTime);
    SetProgress(static_cast<float>(killCount) / static_cast<float>(std::max(s_NeedKilledEnemyCount, 1)));
}
