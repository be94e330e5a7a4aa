#include "skills/buffs/Buff_FlashAttackTiming.h"

#include "player/PlayerUnit.h"

REGISTER_COMPONENT(Buff_FlashAttackTiming) {}

void Buff_FlashAttackTiming::Fill(UnitAttributeNode& node) {
    node.MoveSpd = 0.3f * Unit().UnitStatus().MoveSpd;
    node.CriChance = 1;
}

void Buff_FlashAttackTiming::OnDoEffect() {
    AttributeBuff::OnDoEffect();
    ShowEffect("LimitDodgeRewardBuff", Unit().AttachPoints.Origin);
    ShowGhosts(&PlayerUnit::ghostEffectGenerator1, true);
}

UnitEventReturnInfo Buff_FlashAttackTiming::OnUnitDamage(const UnitDamageInfo&) {
    Remove();
    return {};
}
