// Props that mend or strengthen whoever takes them, or go into the backpack.
#pragma once

#include "props/actions/IPropAction.h"

enum class PropRewardAttributeType { Atk = 0, Spd = 1, Def = 2, Crit = 3 };
enum class SAPropType { HitBlock = 0, SkillPower = 1 };

class PropAction_AddHp : public Component, public IPropAction {
public:
    float AddValue = 1;                // below 0 it hurts
    bool IsPercentReward = false;      // the value is a share of all hit points,
    bool IsBasedOnCurrentHp = false;   // or of those that are left

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// Attack stays for the battle, the others for a while. A critical chance of exactly 1 is the flash attack.
class PropAction_AddSimpleBuff : public Component, public IPropAction {
public:
    PropRewardAttributeType RewardAttributeType = PropRewardAttributeType::Atk;
    bool IsPercentReward = false;   // the value is a share
    float AddValue = 1;
    float LastTime = 1;   // seconds

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;

private:
    void AddAttack() const;
    template <class Buff>
    void AddTimed(UnitBase& unit) const;
};

// A buff that stays until it is spent.
class PropAction_SAItem : public Component, public IPropAction {
public:
    SAPropType RewardAttributeType = SAPropType::HitBlock;

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// The item that the prop stands for joins the battle's gains; elsewhere it goes straight into the backpack.
class PropAction_AddItemToBackpack : public Component, public IPropAction {
public:
    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// A volley of the drones for free, and all of it critical.
class PropRenaRechargerSkill : public Component, public IPropAction {
public:
    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};
