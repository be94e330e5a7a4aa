#include "bosses/peddler/G1Boss_SummonedUnitBase.h"
#include "units/hitboxes/AtkExtraProgress.h"

// Beside a hit box of the peddler that also meets his friends: it wrecks his robots and spares all others, such
// as his own parts.
class RunsOverRobots : public Component, public IAtkExtraProgressOnDamage {
public:
    float share = 0.6f;   // of a robot's hit points

    UnitDamageInfo ExtraProgressDamageInfo(UnitDamageInfo info) override {
        UnitBase& target = *info.DamagedUnit;
        if (target.IsEnemyToUnit(info.DamageSource->GetOwner())) return info;
        info.shouldBeDone = bool(target.Get<G1Boss_SummonedUnitBase>());
        info.Damage = Ceiling(target.HpMax() * share);
        return info;
    }
};

REGISTER_COMPONENT(RunsOverRobots) { Field("share", &RunsOverRobots::share); }
