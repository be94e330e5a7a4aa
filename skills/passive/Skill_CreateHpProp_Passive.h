#pragma once

#include "skills/PlainSkill.h"

class DamagebleGameObj;

// Every so many enemies that its master kills, one leaves something to heal with.
class Skill_CreateHpProp_Passive : public PassiveSkill {
public:
    Skill_CreateHpProp_Passive();
    void OnInit() override;

private:
    void OnAnyUnitKilled(Ref<UnitBase> dead, Ref<DamagebleGameObj> killer);

    int count = 0;
};
