#include "player/camera/TargetBossSet.h"

#include "battle/BattleManager.h"
#include "engine/cameras/TargetGroup.h"
#include "engine/navigation/Agent.h"
#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(TargetBossSet) { Operation("SetBossTarget", &TargetBossSet::SetBossTarget); }

void TargetBossSet::OnStart() {
    m_TargetGroup = Get<TargetGroup>();
    StartRoutine(Fill());
}

Routine TargetBossSet::Fill() {
    co_await EndOfFrame();
    m_TargetGroup->members.clear();
    if (!BattleManager::instance) co_return;
    const std::vector<Ref<UnitBase>>& bosses = BattleManager::instance->BossUnitList;
    if (bosses.empty() || !bosses[0]) co_return;
    SetBossTarget(bosses[0]->object);
    if (bosses.size() < 2) co_return;
    bosses[0]->OnDeadOver.Add(this, [this, second = bosses[1]](Ref<UnitBase>) {
        if (second && second->IsAlive()) SetBossTarget(second->object);
    });
}

void TargetBossSet::SetBossTarget(Ref<SceneObject> bossTran) {
    constexpr float smallest = 1.5f, withoutAgent = 2;
    Ref<Agent> agent = bossTran->Get<Agent>();
    m_TargetGroup->members = {{bossTran, 1, agent ? std::max(agent->radius, smallest) : withoutAgent}};
}
