/*
 * Puts a buff's share of the attributes into one node, which the unit carries while the buff is in
 * effect. Applying the buff takes the node off, fills it anew and puts it back; removal takes it
 * off for good.
 */
#include "skills/buffs/AttributeBuffs.h"

#include "units/UnitBase.h"

REGISTER_COMPONENT(Buff_AddHitDefend) {}
REGISTER_COMPONENT(Buff_ExtraWeakDam) {}
REGISTER_COMPONENT(Buff_PropAtk) {}
REGISTER_COMPONENT(Buff_PropCrit) {}
REGISTER_COMPONENT(Buff_PropDef) {}
REGISTER_COMPONENT(Buff_PropSpd) {}

AttributeBuff::AttributeBuff() : node(std::make_shared<UnitAttributeNode>()) {}

void AttributeBuff::OnDoEffect() {
    BuffBase::OnDoEffect();
    // Keeps the buff from counting its own share. Half of a total of 100 gives 50; applied again
    // with that node still in place, it would be half of 150.
    Unit().RemoveBuffNode(node);
    Fill(*node);
    Unit().AddBuffNode(node);
    // Read after Fill, which may still choose the name, as Buff_SlowMove does.
    if (!effectName.empty()) ShowEffect(effectName, Unit().object);
}

void AttributeBuff::OnRemove() {
    BuffBase::OnRemove();
    Unit().RemoveBuffNode(node);
}

void Buff_AddHitDefend::Fill(UnitAttributeNode& node) { node.HitDefend = ChangeCount; }

Buff_ExtraWeakDam::Buff_ExtraWeakDam() {
    Set("额外伤害追加", BuffFactor::AttributeUp, BuffReAttachType::CompareTimeRefreshTime, 5);
    effectName = "SpdUpBuff";
}

void Buff_ExtraWeakDam::Fill(UnitAttributeNode& node) { node.ExtraWeaknessDamageFactor = ChangePercent; }

void Buff_PropAtk::Fill(UnitAttributeNode& node) {
    node.Attack = Truncate(ChangeOf(static_cast<float>(Unit().UnitStatus().AttackMax)));
}

void Buff_PropCrit::Fill(UnitAttributeNode& node) {
    node.CriChance = ChangeOf(Unit().UnitStatus().CriChanceMax);
}

void Buff_PropDef::Fill(UnitAttributeNode& node) {
    node.Defend = Truncate(ChangeOf(static_cast<float>(Unit().UnitStatus().DefendMax)));
}

void Buff_PropSpd::Fill(UnitAttributeNode& node) {
    // The fraction is dropped towards zero: a quarter of 6 is 1.5 and adds 1, while a change of
    // 0.9 adds nothing.
    node.MoveSpd = std::trunc(ChangeOf(Unit().UnitStatus().MoveSpdMax));
}
