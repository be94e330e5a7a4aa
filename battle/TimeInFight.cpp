#include "battle/TimeInFight.h"

#include "core/time/TimeManager.h"
#include "player/PlayerUnit.h"

bool TimeInFight::IsPlayerUp() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    return player && player->IsAlive();
}

static bool StandsStill() {
    Ref<TimeManager> time = TimeManager::instance;
    return time && time->GetTimeGroupByName("Boss").RealTimeScale() == 0;
}

float TimeInFight::Delta() {
    if (!IsPlayerUp() || StandsStill()) return 0;
    const PlayerUnit& player = *PlayerUnit::Current();
    bool isInScene = player.InvincibleState.IsActive() && player.ForbidCastSkillState.IsActive();
    return isInScene ? 0 : Time::Delta();
}
