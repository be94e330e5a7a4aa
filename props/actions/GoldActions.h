// Gold, and the sum that grows over the player.
#pragma once

#include "props/actions/IPropAction.h"

// In a battle it is kept with the battle's gains, elsewhere it goes straight into the backpack.
class PropAction_AddGold : public Component, public IPropAction {
public:
    int GoldCount = 1;

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// While the fight lasts gold is shown as what it is then: more attack.
class PropAction_GoldFloatingText : public Component, public IPropAction {
public:
    static void ShowAttackGain(int amount);
    static void ShowGoldGain(int amount);

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};
