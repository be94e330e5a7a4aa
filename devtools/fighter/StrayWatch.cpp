#include "devtools/fighter/StrayWatch.h"

#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "core/config/BattleFieldSize.h"
#include "core/time/AdvanceTimeComponent.h"
#include "engine/Log.h"
#include "engine/animation/Animator.h"
#include "engine/data/Format.h"
#include "engine/trees/BehaviourTree.h"
#include "player/PlayerUnit.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(StrayWatch) {}

void StrayWatch::OnUpdate() {
    Ref<BattleManager> battle = BattleManager::instance;
    if (!battle || !battle->isStarted || battle->hasEnd) return units.clear();
    std::vector<Ref<UnitBase>> fighters = battle->BossUnitList;
    fighters.push_back(PlayerUnit::Current());
    for (const Ref<UnitBase>& fighter : fighters) {
        if (fighter && std::ranges::find(units, fighter, &Watched::unit) == units.end())
            units.push_back({fighter});
    }
    for (Watched& watched : units) {
        if (watched.unit && watched.unit->IsAlive() && watched.unit->object->IsActiveInHierarchy())
            watched.Look();
    }
}

void StrayWatch::Watched::Look() {
    constexpr float Sunk = 0.25f, Raised = 0.4f, High = 0.6f, Beyond = 0.5f;   // units that nobody minds
    const Ref<BossControllerBase> boss = unit->Get<BossControllerBase>();
    const Vec3 place = unit->Position();
    const float height = place.y - (boss ? boss->Footing().y : 0.0f);
    below.Count(*unit, height < -Sunk);
    outside.Count(*unit, Length(Flat(place)) > BattleFieldSize::MAX_RADIUS + Beyond);
    hanging.Count(*unit, height > High && (boss || !unit->IsOnGround()));
    if (!boss || !boss->BaseAnimator) return;

    const StateInfo& current = boss->BaseAnimator->Current();
    const bool isResting = current.HasTag("Rest");
    standing.Count(*unit, isResting && height > Raised);
    const std::string now = isResting ? "Rest" : std::string(current.Name());
    // In a lesson of the tutorial or a story it only waits.
    const bool isFighting = boss->AIScript() && boss->AIScript()->IsRunning();
    repeating.Count(*unit, std::exchange(state, now) == now && isFighting);
}

// In the unit's own time, which others can stop. Each spell is reported once.
void StrayWatch::Spell::Count(UnitBase& unit, bool isSo) {
    const float before = std::exchange(seconds, isSo ? seconds + unit.TimeComponent()->DeltaTime() : 0);
    if (before >= longest || seconds < longest) return;
    const Vec3 place = unit.Position();
    Log::Error(Format("A fight can't go on: {0} {1} for {2} s, at {3:0.0}, {4:0.0}, {5:0.0}",
                      unit.object->Name(), words, longest, place.x, place.y, place.z));
}
