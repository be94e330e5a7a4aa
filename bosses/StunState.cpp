#include "bosses/StunState.h"

#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/StateBuffs.h"
#include "units/UnitBase.h"

REGISTER_RECORD(StunState) {}

void StunState::OnUpdate(const StateInfo&) {
    if (!unit) unit = animator->object->GetAbove<UnitBase>();   // small robots have no action manager
    if (!unit || unit->BuffManager()->ContainsBuff<Buff_Stun>()) return;
    animator->SetBool("_stuning", false);
    if (unit->IsHitFlying()) unit->HitFlyDown();
}
