#pragma once

#include "engine/Component.h"

class UnitBase;
struct UnitDamageInfo;

// What deals or takes damage: units and bullets.
class DamagebleGameObj : public Component {
public:
    // The unit that the damage is credited to.
    virtual Ref<UnitBase> GetOwner() = 0;
    virtual UnitDamageInfo GetDamageInfo(Ref<UnitBase> damageTarget) = 0;
    virtual float GetCriChance() = 0;
};
