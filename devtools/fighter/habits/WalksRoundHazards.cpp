#include "battle/BattleManager.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/physics/Collider.h"
#include "units/UnitBase.h"

// Mines and burning ground are enemies too, but have no body to strike: it goes round them, for the boss.
class WalksRoundHazards : public FighterHabit {
public:
    bool Act(Fighter& fighter) override {
        Ref<UnitBase> foe = BattleManager::FirstBoss();
        if (!foe || !fighter.Enemy() || fighter.Enemy()->Get<Collider>()) return false;
        if (Length(Fighter::WayTo(*foe)) > fighter.reach) {
            fighter.WalkTo(foe->Position(), 0);
        } else {
            fighter.Attack(*foe);
        }
        return true;
    }
};

REGISTER_COMPONENT(WalksRoundHazards) {}
