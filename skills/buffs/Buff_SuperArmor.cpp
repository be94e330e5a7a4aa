/*
 * Raises both defences through the attribute node and flags the unit as armoured until removal.
 */
#include "skills/buffs/Buff_SuperArmor.h"

#include "player/PlayerUnit.h"

#include <limits>

REGISTER_COMPONENT(Buff_SuperArmor) {}

Buff_SuperArmor::Buff_SuperArmor() {
    // Taking a tenth from the largest float leaves it unchanged, so the countdown never reaches
    // its end.
    Set("霸体", BuffFactor::AttributeUp, BuffReAttachType::CompareTimeRefreshTime,
        std::numeric_limits<float>::max());
}

void Buff_SuperArmor::Fill(UnitAttributeNode& node) {
    node.Defend = defendIncrease;
    node.HitDefend = hitDefendIncrease;
}

void Buff_SuperArmor::OnDoEffect() {
    AttributeBuff::OnDoEffect();
    Unit().hasSuperArmor = true;
    ShowGhosts(&PlayerUnit::ghostEffectGenerator2, false);
}

void Buff_SuperArmor::OnRemove() {
    AttributeBuff::OnRemove();
    Unit().hasSuperArmor = false;
}
