// Skills whose master lies dead for two seconds and rises again, once in five minutes.
#pragma once

#include "skills/PlainSkill.h"

class RebirthPassive : public PassiveSkill {
public:
    bool CheckStartAffectCondition() override;
    UnitEventReturnInfo OnUnitBeingDead() override;
    void OnStartEffect() override;
    void OnEndding() override { Rise(); }
    void OnRemove() override;

protected:
    RebirthPassive(std::string name, std::string description, float share);

private:
    void Rise();

    float share;   // of hit points and mana that come back
};

class Skill_ReBirth_Passive : public RebirthPassive {
public:
    Skill_ReBirth_Passive() : RebirthPassive("重生", "在死亡的时候复活一次,生命值和魔法值回复到50%", 0.5f) {
        InRandomPool = true;
    }
};

class Skill_SkeletonReBirth_Passive : public RebirthPassive {
public:
    Skill_SkeletonReBirth_Passive() : RebirthPassive("骷髅重生", "死亡之后满血复活", 1) {}
};
