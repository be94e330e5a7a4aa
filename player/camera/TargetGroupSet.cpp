#include "player/camera/TargetGroupSet.h"

#include "battle/BattleManager.h"
#include "engine/cameras/TargetGroup.h"
#include "engine/navigation/Agent.h"
#include "player/PlayerManager.h"

#include <algorithm>

REGISTER_COMPONENT(TargetGroupSet) {
    Operation("SetTransformRadius", &TargetGroupSet::SetTransformRadius);
    Operation("SetTransformWeight", &TargetGroupSet::SetTransformWeight);
    Operation("SetBossTarget", &TargetGroupSet::SetBossTarget);
}

static constexpr float SmallestUnit = 2.5f, Margin = 1.3f, WithoutAgent = 2;
static constexpr float AroundPlayer = 0.5f;   // more room than the largest enemy has

// 0 for what does not walk by itself.
static float RadiusOf(const SceneObject& unit) {
    Ref<Agent> agent = unit.Get<Agent>();
    return agent ? std::max(agent->radius, SmallestUnit) * Margin : 0;
}

void TargetGroupSet::OnStart() {
    m_TargetGroup = Get<TargetGroup>();
    StartRoutine(Fill());
}

Routine TargetGroupSet::Fill() {
    co_await EndOfFrame();
    Ref<SceneObject> player = PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
    std::vector<Ref<SceneObject>> bosses;
    if (BattleManager::instance) {
        bool areSeveral = BattleManager::instance->BossUnitList.size() > 1;
        for (const Ref<UnitBase>& boss : BattleManager::instance->BossUnitList) {
            if (!boss) continue;
            bosses.push_back(boss->object);
            if (areSeveral) boss->OnDeadOver.Add(this, &TargetGroupSet::BattleUnit_OnDeadOver);
        }
    }
    m_TargetGroup->members.clear();
    if (!player) co_return;
    if (bosses.empty()) {
        m_TargetGroup->members = {{player, 1, 3}};
        co_return;
    }
    AddNewUnit(player);
    AddNewUnit(bosses);
}

void TargetGroupSet::BattleUnit_OnDeadOver(Ref<UnitBase> unit) { RemoveUnit(unit->object); }

void TargetGroupSet::WidenPlayer(float radius) {
    GroupMember& player = m_TargetGroup->members.front();
    player.radius = std::max(player.radius, radius + AroundPlayer);
}

void TargetGroupSet::AddNewUnit(Ref<SceneObject> unit) {
    float radius = RadiusOf(*unit);
    m_TargetGroup->members.push_back({unit, 1, radius > 0 ? radius : WithoutAgent});
    if (radius <= 0) return;
    WidenPlayer(radius);
    m_TargetGroup->members.front().weight = 0.8f;
}

void TargetGroupSet::AddNewUnit(const std::vector<Ref<SceneObject>>& units) {
    float largest = 0;
    for (const Ref<SceneObject>& unit : units) {
        float radius = RadiusOf(*unit);
        m_TargetGroup->members.push_back({unit, 1, radius > 0 ? radius : WithoutAgent});
        largest = std::max(largest, radius);
    }
    if (m_TargetGroup->members.empty()) return;
    WidenPlayer(largest);
    m_TargetGroup->members.front().weight = 2;
}

void TargetGroupSet::RemoveUnit(Ref<SceneObject> unit) { RemoveUnit(std::vector{unit}); }

void TargetGroupSet::RemoveUnit(const std::vector<Ref<SceneObject>>& units) {
    std::vector<GroupMember>& members = m_TargetGroup->members;
    std::erase_if(members, [&](const GroupMember& member) {
        return !member.target || std::ranges::find(units, member.target) != units.end();
    });
    if (members.empty()) return;
    float largest = SmallestUnit;
    for (size_t i = 1; i < members.size(); ++i) {
        if (members[i].target->Get<Agent>()) largest = std::max(largest, members[i].radius);
    }
    members.front().radius = largest + AroundPlayer;
}

void TargetGroupSet::SetTransformRadius(Ref<SceneObject> unit, float radius) {
    m_TargetGroup->SetRadius(unit, radius);
}
void TargetGroupSet::SetTransformWeight(Ref<SceneObject> unit, float weight) {
    m_TargetGroup->SetWeight(unit, weight);
}

void TargetGroupSet::SetBossTarget(Ref<SceneObject> bossTran) {
    std::vector<GroupMember>& members = m_TargetGroup->members;
    if (members.size() < 2) members.resize(2);
    float radius = RadiusOf(*bossTran);
    members[1] = {bossTran, 1, radius > 0 ? radius : WithoutAgent};
}
