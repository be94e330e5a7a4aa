/*
 * Raises the states that a derived class names in States() when the buff is first applied, and
 * lowers them when it is removed. The derived classes add what can be seen, an effect or an
 * animation, after the base has raised the states.
 */
#include "skills/buffs/StateBuffs.h"

#include "engine/animation/Animator.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Buff_Stun) {}
REGISTER_COMPONENT(Buff_ForbidMove) {}
REGISTER_COMPONENT(Buff_Invincible) {}
REGISTER_COMPONENT(HaloBuff_Invincible) {}

void StateBuff::OnDoEffect() {
    BuffBase::OnDoEffect();
    if (isHolding) return;
    isHolding = true;
    for (BaseCountState* state : States()) state->SetState(true);
}

void StateBuff::OnRemove() {
    BuffBase::OnRemove();
    // A buff that ends before its activation has raised nothing; lowering the states anyway would
    // take away the hold of another buff.
    if (!isHolding) return;
    isHolding = false;
    for (BaseCountState* state : States()) state->SetState(false);
}

std::vector<BaseCountState*> Buff_Stun::States() const {
    return {&Unit().ForbidCastSkillState, &Unit().ForbidMoveOrderState, &Unit().ForbidTurnOrderState};
}

void Buff_Stun::OnDoEffect() {
    // The states are raised once, but the animator is told at each application.
    StateBuff::OnDoEffect();
    if (Ref<Animator> animator = Unit().Animator())
        animator->SetBool("_stuning", true);   // until a StunState ends it
}

void Buff_ForbidMove::OnDoEffect() {
    StateBuff::OnDoEffect();
    ShowEffect("SpdUpBuff", Unit().object);
}

std::vector<BaseCountState*> Buff_ForbidMove::States() const { return {&Unit().ForbidMoveOrderState}; }

void Buff_Invincible::OnDoEffect() {
    StateBuff::OnDoEffect();
    ShowEffect("InvincibleBuff", Unit().AttachPoints.Chest);
}

std::vector<BaseCountState*> Buff_Invincible::States() const { return {&Unit().InvincibleState}; }
