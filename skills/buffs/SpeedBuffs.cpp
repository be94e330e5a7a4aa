/*
 * Changes speed in two ways. The move buffs write their share into the attribute node and leave
 * adding and undoing to AttributeBuff, whereas Buff_SlowTurn alters the unit's turning speed
 * directly and must remember its own change.
 */
#include "skills/buffs/SpeedBuffs.h"

#include "units/UnitBase.h"

REGISTER_COMPONENT(Buff_SlowMove) {}
REGISTER_COMPONENT(Buff_SpeedUpConst) {}
REGISTER_COMPONENT(Buff_SpeedUpPercent) {}
REGISTER_COMPONENT(Buff_SpeedUpPercentForOnHitAdd) {}
REGISTER_COMPONENT(HaloBuff_Slow) {}
REGISTER_COMPONENT(Buff_SlowTurn) {}

void Buff_SlowMove::Fill(UnitAttributeNode& node) {
    node.MoveSpd = ChangePercent * Unit().UnitStatus().MoveSpd;
    // Chosen here because showEffect may be set after construction; the base reads the name right
    // after Fill.
    effectName = showEffect ? "SpdUpBuff" : "";
}

Buff_SpeedUpConst::Buff_SpeedUpConst() {
    Set("加速buff", BuffFactor::SpdUp, BuffReAttachType::ReAttach, 5);
    effectName = "SpdUpBuff";
}

void Buff_SpeedUpConst::Fill(UnitAttributeNode& node) { node.MoveSpd = ChangeCount; }

Buff_SpeedUpPercent::Buff_SpeedUpPercent() {
    Set("加速buff", BuffFactor::SpdUp, BuffReAttachType::ReAttach, 5);
    effectName = "SpdUpBuff";
}

void Buff_SpeedUpPercent::Fill(UnitAttributeNode& node) {
    node.MoveSpd = ChangePercent * Unit().UnitStatus().MoveSpdMax;
}

Buff_SpeedUpPercentForOnHitAdd::Buff_SpeedUpPercentForOnHitAdd() {
    Set("光隐步加速buff", BuffFactor::SpdUp, BuffReAttachType::ReAttach, 5);
    ChangePercent = 0.5f;
}

HaloBuff_Slow::HaloBuff_Slow() {
    Set("减速buff", BuffFactor::Slow, BuffReAttachType::CompareTimeRefreshTime, 1);
    ChangePercent = -0.15f;
}

void Buff_SlowTurn::OnDoEffect() {
    BuffBase::OnDoEffect();
    float& speed = Unit().StatusData.TurnSpdData;
    // The former change goes first, so that applying twice doesn't add up. From 100 with -0.5 the
    // speed becomes 50; again, it returns to 100 and then to 50, not to 25.
    speed -= change;
    change = speed * changePercent;
    speed += change;
}

void Buff_SlowTurn::OnRemove() {
    // Takes back its own share alone, which is 0 if the effect was never applied.
    Unit().StatusData.TurnSpdData -= change;
    BuffBase::OnRemove();
}
