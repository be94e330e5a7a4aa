#pragma once

#include "props/actions/IPropAction.h"

// Gives a new skill in place of the one on the same button: the prop is an item to be carried.
//
//     "PropAction_AddSkill": { "skill": "GatlinSkill" }
class PropAction_AddSkill : public Component, public IPropAction {
public:
    std::string RewardSkill;   // its class; empty: that of the skill on the own object

    const Type* RewardSkillType() const;   // none when there is no such skill

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
    void OnRead() override;
};
