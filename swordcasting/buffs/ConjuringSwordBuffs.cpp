/*
 * Turns the player's events into conjured props and hurricanes by chance, and sets the number of
 * drones; a unit without a PlayerUnit gets none of it.
 */
#include "swordcasting/buffs/ConjuringSwordBuffs.h"

#include "engine/Random.h"
#include "player/PlayerUnit.h"

REGISTER_COMPONENT(SwordBuff310) {}
REGISTER_COMPONENT(SwordBuff311) {}
REGISTER_COMPONENT(SwordBuff316) {}

void SwordBuff310::SetDrones(int count) {
    if (Ref<PlayerUnit> player = Unit().Get<PlayerUnit>()) player->SetRenaNumber(count);
}

void SwordBuff311::OnPlayerEvent(PlayerEventType type) {
    if (type != PlayerEventType::AttackDamage || isTriggered || !Time::HasCome(sinceLast, Cooldown)) return;
    isTriggered = Random::Range(0, rollRange) < baseValue();
    // With four parts, misses shrink the range from 99 to 95 to 91, and a success puts back 99.
    // The flag then bars further rolls until OnUpdate has conjured.
    rollRange = isTriggered ? FullRange : rollRange - rangeReduce();
}

// Not in the middle of the hit.
void SwordBuff311::OnUpdate() {
    if (std::exchange(isTriggered, false)) {
        sinceLast = 0;
        if (Ref<PlayerUnit> player = Unit().Get<PlayerUnit>()) player->CreateMagicProp();
    }
    sinceLast += GlobalDelta();
}

void SwordBuff316::OnPlayerEvent(PlayerEventType type) {
    if (type != PlayerEventType::AttackEnd || Random::Range(0, 100) >= baseValue()) return;
    if (Ref<PlayerUnit> player = Unit().Get<PlayerUnit>()) player->CreateHurricane();
}
