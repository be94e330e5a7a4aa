#include "skills/buffs/Buff_FlashAttackTiming.h"

#include "player/PlayerUnit.h"
#include "units/GhostEffectGenerator.h"

REGISTER_COMPONENT(Buff_FlashAttackTiming) {}

void Buff_FlashAttackTiming::Fill(UnitAttributeNode& node) {
    node.MoveSpd = 0.3f * Unit().UnitStatus().MoveSpd;
    node.CriChance = 1;
}

void Buff_FlashAttackTiming::OnDoEffect() {
    AttributeBuff::OnDoEffect();
    ShowEffect("LimitDodgeRewardBuff", Unit().AttachPoints.Origin);
    auto* player = CastComponent<PlayerUnit>(&Unit());
    if (player && !afterimages) afterimages = player->ghostEffectGenerator1;
    if (afterimages) afterimages->Run(true, true);
}

void Buff_FlashAttackTiming::OnRemove() {
    AttributeBuff::OnRemove();
    if (afterimages) afterimages->Stop();
}

UnitEventReturnInfo Buff_FlashAttackTiming::OnUnitDamage(const UnitDamageInfo&) {
    Remove();
    return {};
}
