#pragma once

#include "skills/buffs/AttributeBuffs.h"

// The unit takes little damage and hardly anything staggers it. Stays until it is removed.
class Buff_SuperArmor : public AttributeBuff {
public:
    Buff_SuperArmor();
    void OnDoEffect() override;
    void OnRemove() override;

    int defendIncrease = 300;
    int hitDefendIncrease = 300;

protected:
    void Fill(UnitAttributeNode& node) override;
};
