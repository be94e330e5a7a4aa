#include "battle/BattleManager.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"

#include <cmath>

// When the boss takes aim or crouches for a charge, in a state with the tag "Straight", it runs sideways and stays
// well clear: both follow him a little.
class LeavesLineOfFire : public FighterHabit {
public:
    bool DefiesDanger() const override { return true; }

    bool Act(Fighter& fighter) override {
        constexpr float Clear = 7, Behind = -3, Step = 3, Rim = 18.5f;
        Ref<UnitBase> enemy = BattleManager::FirstBoss();
        if (!enemy || !enemy->Animator()->Current().HasTag("Straight")) {
            side = 0;
            seenAt = Time::Now();
            return false;
        }
        Vec3 here = PlayerUnit::Current()->Position(), place = enemy->object->ToLocal(here);
        if (Time::Now() < seenAt + fighter.reaction || place.z < Behind) return false;
        if (side == 0) side = place.x < 0 ? -1 : 1;
        if (Length(Flat(here + enemy->object->Right() * side * Step)) > Rim && std::abs(place.x) < 1) {
            side = Dot(enemy->object->Right(), here) > 0 ? -1 : 1;
        }
        fighter.Steer(std::abs(place.x) < Clear ? enemy->object->Right() * side : Zero);
        return true;
    }

private:
    float side = 0;      // of the boss, once chosen
    double seenAt = 0;   // the last moment before the move
};

REGISTER_COMPONENT(LeavesLineOfFire) {}
