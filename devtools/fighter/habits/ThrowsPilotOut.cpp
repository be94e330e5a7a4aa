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
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (player->HasBossItemSkill()) {
        if (!player->BuffManager()->ContainsBuff<Buff_Tavrek>()) return false;
        CarryToFence(fighter);
        return true;
    }
    Ref<PickableProp> pilot = CollectsProps::Nearest(
        fighter, [](PickableProp& prop, float) { return bool(prop.Get<PropTavrekController>()); });
    if (pilot) fighter.WalkTo(pilot->Position(), 0);
    return bool(pilot);
}

void ThrowsPilotOut::CarryToFence(Fighter& fighter) {
    constexpr float ThrowsFrom = 4, Every = 0.4f;   // units before the fence; seconds
    Vec3 here = Flat(fighter.Here());
    fighter.Steer(here == Zero ? Forward : here);
    if (Length(here) < BattleFieldSize::MAX_RADIUS - ThrowsFrom || fighter.Now() < nextPress) return;
    fighter.Press(InputConsts::Prop);
    nextPress = fighter.Now() + Every;
}
