#include "battle/matches/performance/AutoSpawnUnits.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/Scenes.h"
#include "units/UnitBase.h"

// In a show match it goes for those who call more robots, as soon as nobody else is within reach of its sword.
class PicksOffTheTroupe : public FighterHabit {
public:
    bool Act(Fighter& fighter) override {
        Ref<UnitBase> nearest = fighter.Enemy();
        if (!nearest || !nearest->IsPerformanceMatchEnemy()) return false;
        if (Length(Fighter::WayTo(*nearest)) <= fighter.reach) return false;
        for (const Ref<AutoSpawnUnits>& caller : Scenes::FindAll<AutoSpawnUnits>()) {
            Ref<UnitBase> conductor = caller->Get<UnitBase>();
            if (conductor->IsDead()) continue;
            fighter.Attack(*conductor);
            return true;
        }
        return false;
    }
};

REGISTER_COMPONENT(PicksOffTheTroupe) {}
