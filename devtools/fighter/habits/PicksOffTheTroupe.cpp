#include "battle/matches/performance/AutoSpawnUnits.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/Scenes.h"
#include "units/UnitBase.h"

// In a show match it fights whoever comes into its room before it does anything else, and goes for those who call more
// robots as soon as nobody else is within reach of its sword.
class PicksOffTheTroupe : public FighterHabit {
public:
    float room = 0;

    bool Act(Fighter& fighter) override {
        Ref<UnitBase> nearest = fighter.Enemy();
        if (!nearest || !nearest->IsPerformanceMatchEnemy()) return false;
        float distance = Length(Fighter::WayTo(*nearest));
        if (distance <= room) {
            fighter.Attack(*nearest);
            return true;
        }
        if (distance <= fighter.reach) return false;
        for (const Ref<AutoSpawnUnits>& caller : Scenes::FindAll<AutoSpawnUnits>()) {
            Ref<UnitBase> conductor = caller->Get<UnitBase>();
            if (conductor->IsDead()) continue;
            fighter.Attack(*conductor);
            return true;
        }
        return false;
    }
};

REGISTER_COMPONENT(PicksOffTheTroupe) { Field("room", &PicksOffTheTroupe::room); }
