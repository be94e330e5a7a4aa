/*
 * Makes the unit faster and its hits critical, and opens the flash attack in its animator for as
 * long as the buff lasts. Damage to the unit ends it early through Remove, which closes the flash
 * attack again.
 */
#include "skills/buffs/Buff_FlashAttackTiming.h"

#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"

REGISTER_COMPONENT(Buff_FlashAttackTiming) {}

void Buff_FlashAttackTiming::Fill(UnitAttributeNode& node) {
    node.MoveSpd = 0.3f * Unit().UnitStatus().MoveSpd;
    node.CriChance = 1;
}

void Buff_FlashAttackTiming::OnDoEffect() {
    AttributeBuff::OnDoEffect();
    // effectName stays empty in this class, so the base has shown nothing and the buff's one
    // effect is still free.
    ShowEffect("LimitDodgeRewardBuff", Unit().AttachPoints.Origin);
    ShowGhosts(&PlayerUnit::ghostEffectGenerator1, true);
    AllowFlashAttack(true);
}

void Buff_FlashAttackTiming::OnRemove() {
    AttributeBuff::OnRemove();
    AllowFlashAttack(false);
}

void Buff_FlashAttackTiming::AllowFlashAttack(bool allowed) {
    if (Ref<Animator> animator = Unit().Animator()) animator->SetBool("FlashAttack", allowed);
}

UnitEventReturnInfo Buff_FlashAttackTiming::OnUnitDamage(const UnitDamageInfo&) {
    Remove();
    return {};
}
