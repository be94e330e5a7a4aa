/*
 * Clears out while the fencer's shield is up: nearer than 5 units it steers straight away from
 * him, at 5 or more it stands still.
 */
#include "devtools/fighter/habits/GivesWayToParry.h"

#include "bosses/e1/E1BossCore.h"
#include "bosses/e1/E1BossShieldPart.h"
#include "devtools/fighter/Fighter.h"

REGISTER_COMPONENT(GivesWayToParry) {}

bool GivesWayToParry::Act(Fighter& fighter) {
    constexpr float Measure = 5;   // units between the two
    Ref<E1BossCore> fencer = fighter.Enemy() ? fighter.Enemy()->object->GetAbove<E1BossCore>() : nullptr;
    // Without a fencer or raised shield it gives no input.
    if (!fencer || !fencer->shield->isDefending()) return false;
    Vec3 away = Flat(fighter.Here() - fencer->Position());
    fighter.Steer(Length(away) < Measure ? away : Zero);
    return true;
}
