#include "devtools/fighter/StandstillWatch.h"

#include "battle/BattleManager.h"
#include "core/time/TimeManager.h"
#include "engine/Log.h"
#include "engine/data/Format.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(StandstillWatch) {}

void StandstillWatch::OnLateUpdate() {
    if (players != PlayerManager::instance) {   // each battle has its own
        players = PlayerManager::instance;
        if (players) players->PlayerEvent.Add(this, &StandstillWatch::OnPlayerEvent);
    }
    Ref<TimeManager> times = TimeManager::instance;
    bool isFighting = times && BattleManager::instance && !Time::IsPaused();
    isStanding = isFighting && times->GetTimeGroupByName("Boss").RealTimeScale() == 0;
    isStanding ? Look() : Report();
}

void StandstillWatch::Look() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    for (const Ref<UnitBase>& unit : Scenes::FindAll<UnitBase>()) {
        if (!player || unit->object->IsBelow(player->object)) continue;
        auto seen = std::ranges::find(others, unit, &Seen::unit);
        if (seen == others.end()) {
            others.push_back({unit, unit->Position()});
        } else {
            seen->way += Distance(std::exchange(seen->place, unit->Position()), unit->Position());
        }
    }
}

void StandstillWatch::Report() {
    constexpr float Unseen = 0.1f;
    if (others.empty()) return;
    Log::Info(Format("Time has stood still for {0} units", static_cast<int>(others.size())));
    for (const Seen& seen : others) {
        if (seen.unit && seen.way > Unseen)
            Log::Error(Format("Time stood still, but {0} has moved by {1:0.0}", seen.unit->object->Name(),
                              seen.way));
    }
    others.clear();
}

void StandstillWatch::OnPlayerEvent(PlayerEventType event, const std::any& first, const std::any&) {
    const auto* hit = event == PlayerEventType::Damaged ? std::any_cast<UnitDamageInfo>(&first) : nullptr;
    if (!isStanding || !hit || hit->Damage <= 0) return;
    Log::Error(Format("Time stood still, but {0} has struck the player",
                      hit->DamageSource ? hit->DamageSource->object->Name() : hit->damageName));
}
