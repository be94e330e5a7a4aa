/*
 * Uses up a ready performance: on the spot if there is no enemy or he is at least `room` away,
 * otherwise after walking towards the nearest fans.
 */
#include "devtools/fighter/habits/Performs.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "devtools/fighter/Fighter.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "skills/player/Action_Performance.h"

REGISTER_COMPONENT(Performs) { Field("room", &Performs::room); }

bool Performs::CanPerform() {
    // The action may be absent, so it is tested before its uses and readiness.
    Ref<Action_Performance> show = PlayerUnit::Current()->action_Performance();
    return show && show->UseCount() > 0 && show->IsReady();
}

bool Performs::Act(Fighter& fighter) {
    constexpr float BeforeTheStand = 15;   // from the middle
    Ref<AudienceBase> fan =
        AudienceManager::instance ? AudienceManager::instance->FindNearestFans() : nullptr;
    if (!fan || !CanPerform()) return false;
    bool hasRoom = !fighter.Enemy() || Length(Fighter::WayTo(*fighter.Enemy())) >= room;
    // With room enough, WalkTo isn't even called.
    if (hasRoom || fighter.WalkTo(Normalized(Flat(fan->Position())) * BeforeTheStand, 1)) {
        fighter.Steer(Zero);
        fighter.Press(InputConsts::Perform);
    }
    return true;
}
