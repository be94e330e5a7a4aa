#include "skills/buffs/Buff_BlockHit.h"

#include "units/UnitBase.h"

REGISTER_COMPONENT(Buff_BlockHit) {}

Buff_BlockHit::Buff_BlockHit() {
    Set("格挡伤害", BuffFactor::None, BuffReAttachType::ReAttach, 20);
    OnBeingHitPriority = 100;
}

void Buff_BlockHit::OnAdd(Ref<BuffMgrComponent> manager) {
    BuffBase::OnAdd(manager);
    ShowEffect("BlockHitBuff", Unit().AttachPoints.Chest);
}

// The unit itself refuses the hit and its damage and lowers both states again.
UnitEventReturnInfo Buff_BlockHit::OnUnitBeingHit(const UnitDamageInfo&) {
    --leftBlockTimes;
    Unit().BlockNextHitState.SetState(true);
    Unit().BlockNextDamageState.SetState(true);
    if (leftBlockTimes <= 0) Remove();
    return {.IsInterruptNext = leftBlockTimes >= 0};
}
