/*
 * Finds the pilot, picks him up and throws him from near the fence. Each call reads the stage from
 * the player: carrying him, hands full of something else, or free to fetch him. Only the time of
 * the next press is kept between calls.
 */
#include "devtools/fighter/habits/ThrowsPilotOut.h"

#include "core/config/BattleFieldSize.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/habits/PropHabits.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "props/PickableProp.h"
#include "props/PropTavrekController.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_Tavrek.h"

REGISTER_COMPONENT(ThrowsPilotOut) {}

bool ThrowsPilotOut::Act(Fighter& fighter) {
    constexpr float ThrowsFrom = 4;   // units before the fence
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (player->HasBossItemSkill() && player->BuffManager()->ContainsBuff<Buff_Tavrek>()) {
        // From the fence, where the robot is not in the way.
        Vec3 here = Flat(fighter.Here());
        // In the exact middle, Forward serves as the way out. WalkTo gets a margin of 4, so it can
        // throw before it touches the fence.
        Vec3 fence = (here == Zero ? Forward : Normalized(here)) * BattleFieldSize::MAX_RADIUS;
        if (fighter.WalkTo(fence, ThrowsFrom)) UseWhatItCarries(fighter);
        return true;
    }
    // The pilot is told from other props by his component.
    Ref<PickableProp> pilot = CollectsProps::Nearest(
        fighter, [](PickableProp& prop, float) { return bool(prop.Get<PropTavrekController>()); });
    if (!pilot) return false;
    // It needs its hands for him.
    if (player->HasBossItemSkill()) return UseWhatItCarries(fighter);
    fighter.WalkTo(pilot->Position(), 0);
    return true;
}

bool ThrowsPilotOut::UseWhatItCarries(Fighter& fighter) {
    constexpr float Every = 0.4f;   // seconds
    // One press in 0.4 seconds at most, whichever branch asks.
    if (fighter.Now() < nextPress) return false;
    fighter.Press(InputConsts::Prop);
    nextPress = fighter.Now() + Every;
    return true;
}
