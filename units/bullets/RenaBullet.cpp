/*
 * Lets a drone's bullet force a critical hit, without taking away one already set, and reports
 * strikes on enemies as a player event.
 */
#include "units/bullets/RenaBullet.h"

#include "player/PlayerManager.h"

UnitDamageInfo RenaBullet::ForceCritical(UnitDamageInfo info) const {
    info.IsCriDamage |= forceSetCritDamage;
    return info;
}

void RenaBullet::TellOfHit(const UnitBase& unit) {
    if (unit.UnitForce != UnitForce::Enemy) return;
    PlayerManager::TriggerPlayerEvent(PlayerEventType::RenaAttackDamage);
}
