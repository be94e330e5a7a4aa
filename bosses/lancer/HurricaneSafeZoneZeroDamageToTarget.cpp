#include "bosses/lancer/HurricaneSafeZoneZeroDamageToTarget.h"

#include "bosses/lancer/BossHurricaneActionManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(HurricaneSafeZoneZeroDamageToTarget) {}

UnitDamageInfo HurricaneSafeZoneZeroDamageToTarget::ExtraProgressDamageInfo(UnitDamageInfo info) {
    Ref<UnitBase> attacker = info.DamageSource ? info.DamageSource->Get<UnitBase>() : nullptr;
    auto boss = attacker ? attacker->object->GetBelow<BossHurricaneActionManager>() : nullptr;
    if (boss &&
        Distance(attacker->Position(), info.DamagedUnit->Position()) < boss->GetCurrentSafeZoneRadius())
        info.shouldBeDone = false;
    return info;
}
