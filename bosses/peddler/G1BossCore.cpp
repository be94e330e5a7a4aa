#include "bosses/peddler/G1BossCore.h"

#include "battle/BattleManager.h"
#include "bosses/peddler/G1Boss_SummonedUnitBase.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "engine/Scenes.h"

REGISTER_COMPONENT(G1BossCore) {}

static bool HasPostedAboutPeddler() {
    if (!HasCurrentPlot()) return false;
    const std::vector<int>& posts = CurrentPlot().microblogIDList;
    return Contains(posts, GamePlotData::MICROBLOG_BEAT_BOSS12_1_ID) ||
           Contains(posts, GamePlotData::MICROBLOG_BEAT_BOSS12_2_ID);
}

void G1BossCore::DeadAction() {
    BossCoreBase::DeadAction();
    for (const Ref<G1Boss_SummonedUnitBase>& robot : Scenes::FindAll<G1Boss_SummonedUnitBase>()) {
        if (robot->Master().Get() == this && robot->IsAlive()) robot->KillSelf();
    }
    if (!HasPostedAboutPeddler()) {
        BattleManager::TempResourceManager().shouldPostBeatBoss12Microblog = true;
    }
}
