#pragma once

#include "skills/automatic/AutoSkill.h"
#include "units/damage/DamageData.h"

// What small enemies strike with: they stand still, wind up, and hurt whoever is in front of them then.
class Skill_AutoAttack : public AutoSkill {
public:
    float attackRange = 2;
    float atkRangleAngle = 80;   // the degrees that the blow is wide
    float AttackStartTime = 1;   // seconds of winding up
    DamageData DamageDataSet;
    std::string attackAudio;

    Skill_AutoAttack();
    void OnInit() override;
    void OnStarting() override;
    void OnStartEffect() override;
};
