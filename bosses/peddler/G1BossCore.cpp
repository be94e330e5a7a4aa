#include "bosses/peddler/G1BossCore.h"

#include "battle/BattleManager.h"
#include "bosses/peddler/G1Boss_SummonedUnitBase.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/Scenes.h"

#include <algorithm>

REGISTER_COMPONENT(G1BossCore) {}

static bool HasPostedAboutPeddler() {
    return HasCurrentPlot() &&
           std::ranges::any_of(CurrentPlot().microblogIDList, [](int id) { return id == 24 || id == 25; });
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
