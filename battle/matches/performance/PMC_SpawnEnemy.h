#pragma once

#include "battle/matches/performance/PerformanceMatchControllerBase.h"
#include "engine/ResetAtStop.h"

#include <vector>

class UnitBase;

// A show match against small enemies: so many have to fall, or the player has to hold out for so long. The behaviour
// tree on its object sends them in, from the start of the battle to its end.
class PMC_SpawnEnemy : public PerformanceMatchControllerBase {
public:
    enum class SucceedCondition { KillCount = 0, Time = 1 };
    static constexpr int MAX_SUMMON_ENEMY = 100;

    SucceedCondition succeedCondition = SucceedCondition::KillCount;
    int needKilledEnemyCount = 100;
    float winTime = 60;   // seconds

    static inline int killCount = 0;
    static inline float heldOut = 0;              // seconds
    static inline bool spawnFinishFlag = false;   // the tree has sent its last wave

    static void AddEnemy(Ref<UnitBase> enemy) { m_AliveEnemyList.push_back(enemy); }
    static void RemoveEnemy(Ref<UnitBase> enemy);   // counts as a kill, unless the player is down
    static void ChangeEnemyCount(int more) { s_NeedKilledEnemyCount += more; }
    static bool CheckCanSummon();
    static void KillAllEnemies();
    int AliveCount() const { return static_cast<int>(m_AliveEnemyList.size()); }

    void OnGameStarted() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnBattleEnded(bool win);

    static inline int s_NeedKilledEnemyCount = 0;
    static inline std::vector<Ref<UnitBase>> m_AliveEnemyList;
    static inline const ResetAtStop reset{killCount, heldOut, spawnFinishFlag, s_NeedKilledEnemyCount,
                                          m_AliveEnemyList};
};
