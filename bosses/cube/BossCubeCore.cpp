#include "bosses/cube/BossCubeCore.h"

#include "battle/BattleManager.h"
#include "bosses/cube/BossCubeController.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"

REGISTER_COMPONENT(BossCubeCore) {}

void BossCubeCore::OnStart() {
    BossCoreBase::OnStart();
    ActionManager();   // binds the hit boxes
}

void BossCubeCore::Damaged(const UnitDamageInfo& info) {
    UnitCore::Damaged(info);
    // The first challenge is fought against ghosts; and the last cubes fall with the boss.
    if (BattleManager::challengeBattleIndex == 1 || IsDead()) return;
    Ref<BossCubeController> controller = Get<BossCubeController>();
    int steps = Truncate(HpPercent() * BossCubeController::CubeCount);
    for (int due = controller->unbrokenCubeCount() - steps; due > 0; --due) controller->BossCubeGetBroken();
}

void BossCubeCore::DeadAction() {
    BossCoreBase::DeadAction();
    Get<BossCubeController>()->DeadAction();
    if (!BattleManager::instance) return;
    const std::vector<int>& posts = CurrentPlot().microblogIDList;
    bool isPosted = Contains(posts, GamePlotData::MICROBLOG_BEAT_BOSS10_1_ID) ||
                    Contains(posts, GamePlotData::MICROBLOG_BEAT_BOSS10_2_ID);
    if (!isPosted) BattleManager::TempResourceManager().shouldPostBeatBoss10Microblog = true;
}
