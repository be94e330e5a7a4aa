/*
 * Two habits around props: one walks to them, the other presses the button that uses them. Both
 * look at HasBossItemSkill, the first to leave further boss items lying, the second to know that
 * there is something to use. Nearest holds the search that other habits share, each with its own
 * test.
 */
#include "devtools/fighter/habits/PropHabits.h"

#include "core/config/BattleFieldSize.h"
#include "devtools/fighter/Fighter.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "props/PickablePropManager.h"

#include <algorithm>

REGISTER_COMPONENT(CollectsProps) {
    Field("goldWithin", &CollectsProps::goldWithin);
    Field("othersWithin", &CollectsProps::othersWithin);
}
REGISTER_COMPONENT(UsesItems) { Field("range", &UsesItems::range); }

Ref<PickableProp> CollectsProps::Nearest(const Fighter& fighter,
                                         const std::function<bool(PickableProp&, float)>& test) {
    constexpr float WithinReach = 2.5f;   // above the ground
    Ref<PickableProp> nearest;
    if (!PickablePropManager::instance) return nearest;
    // No two points inside the arena are further apart than its diameter, so this start shuts out
    // no prop there.
    float least = 2 * BattleFieldSize::MAX_RADIUS;
    for (const Ref<PickableProp>& prop : PickablePropManager::instance->AllProps) {
        if (!prop || prop->ForbidPlayerPick) continue;
        Vec3 place = prop->Position();
        float distance = Length(Flat(place - fighter.Here()));
        if (distance >= least || place.y > WithinReach || Length(Flat(place)) > BattleFieldSize::MAX_RADIUS)
            continue;
        if (!test(*prop, distance) || !fighter.IsSafe(place)) continue;
        nearest = prop;
        least = distance;
    }
    return nearest;
}

bool CollectsProps::Act(Fighter& fighter) {
    constexpr float Patience = 4;   // seconds for one thing
    bool hasHandsFull = PlayerUnit::Current()->HasBossItemSkill();
    Ref<PickableProp> best = Nearest(fighter, [&](PickableProp& prop, float distance) {
        if (distance > (prop.IsGoldTypeProp() ? goldWithin : othersWithin) || prop.IsRubbishItemTypeProp())
            return false;
        // What has been given up stays excluded for as long as this habit lives.
        return !(hasHandsFull && prop.IsBossItemTypeProp()) && std::ranges::count(givenUp, Ref(&prop)) == 0;
    });
    if (!best) return false;
    // The clock belongs to one prop: if another becomes the best, the four seconds start again.
    if (std::exchange(wanted, best) != best) wantedSince = fighter.Now();
    // This call still walks there; from the next on, the test rejects it.
    if (fighter.Now() - wantedSince > Patience) givenUp.push_back(best);
    fighter.WalkTo(best->Position(), 0);
    return true;
}

bool UsesItems::Act(Fighter& fighter) {
    constexpr float Every = 0.3f;   // seconds
    if (!fighter.Enemy() || !PlayerUnit::Current()->HasBossItemSkill()) return false;
    Vec3 way = Fighter::WayTo(*fighter.Enemy());
    if (Length(way) > range) return false;
    // No blows meanwhile, out of which no item can be used. While it aims, the stick would move the aim.
    bool isAiming = Time::Scale() < 1;
    fighter.Steer(isAiming ? Zero : way);
    // Between presses it still returns true and keeps steering; a press at 10.0 seconds allows the
    // next at 10.3.
    if (fighter.Now() < nextPress) return true;
    fighter.Press(InputConsts::Prop);
    nextPress = fighter.Now() + Every;
    return true;
}
