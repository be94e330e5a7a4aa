/*
 * Brings the unit back from its first death while the buff is in force, with a share of 0.2 or
 * 0.5, and makes it invincible for one second.
 */
#include "swordcasting/buffs/SwordBuff303.h"

#include "engine/UnpausedTime.h"
#include "player/effects/EffectFactory.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(SwordBuff303) {}

void SwordBuff303::Begin() { Unit().WaitReBirthState.SetState(true); }

// The rebirth has lowered the state already.
void SwordBuff303::End() {
    if (!hasRevived) Unit().WaitReBirthState.SetState(false);
}

UnitEventReturnInfo SwordBuff303::OnUnitDead() {
    constexpr float Protected = 1;   // real seconds
    // The check of force comes first, so a death before Begin doesn't use up the one rebirth.
    if (!IsInForce() || std::exchange(hasRevived, true)) return {};
    Ref<UnitBase> unit = &Unit();
    unit->ReBirthOnWaitBirth(Share());
    if (Ref<EffectBase> flash = EffectFactory::CreateEffect("Weapon02_End")) {
        flash->SetToTarget(unit->IsPlayerUnit() ? unit->AttachPoints.Chest : unit->object)
            .SetParent(unit->object);
    }
    if (Ref<EffectBase> healing = EffectFactory::CreateEffect("HpUp"))
        healing->SetToTarget(unit->object, true);
    unit->InvincibleState.SetState(true);
    // Holds the unit and the effect rather than this buff, so the protection can end after the
    // buff is gone.
    auto endProtection = [unit, look = info.effect] {
        unit->InvincibleState.SetState(false);
        if (look) look->Destroy();
    };
    Timers::AfterUnpaused(Protected, endProtection, unit);
    return {};
}
