#include "battle/TimeInFight.h"

#include "battle/BattleManager.h"
#include "core/time/TimeManager.h"
#include "player/PlayerUnit.h"
#include "skills/SkillManager.h"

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
    PlayerUnit& player = *PlayerUnit::Current();
    // A move of his own may hold and protect him as well.
    bool isInScene = player.InvincibleState.IsActive() && player.ForbidCastSkillState.IsActive() &&
                     !player.SkillManager()->IsCasting();
    return isInScene ? 0 : Time::Delta();
}

void TimeInFight::KeepSlow(float scale) {
    const bool isFought = BattleManager::instance && BattleManager::instance->IsAnyBossAlive();
    if (isFought && Time::Scale() == 1) Time::SetScale(scale);
}
