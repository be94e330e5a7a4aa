/*
 * Turns the running audience mission into movement and button presses. Act finds the mission,
 * keeps a clock for it and passes it to Grant, which picks a helper by the mission's number. The
 * helpers keep nothing between calls: each time they decide afresh from positions and the player's
 * state, so a longer action such as dash and thrust comes about over several calls. Many of them
 * dereference the enemy unchecked and rely on Act having tested it first.
 */
#include "devtools/fighter/habits/GrantsRequests.h"

#include "arena/audience/AudienceManager.h"
#include "arena/audience/Seat.h"
#include "arena/commentary/CommentaryDesk.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/requests/AudienceMissionManager.h"
#include "arena/requests/kinds/PartMissions.h"
#include "arena/requests/kinds/PlaceMissions.h"
#include "arena/requests/kinds/ShowMissions.h"
#include "bosses/UnitPart.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/habits/Performs.h"
#include "devtools/fighter/habits/PropHabits.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "props/PickableProp.h"

REGISTER_COMPONENT(GrantsRequests) {
    Field("overlooks", &GrantsRequests::overlooks);
    Field("patience", &GrantsRequests::patience);
}

namespace {

constexpr int BeKnockedFlying = 1003, TakeDamage = 1009;

// Null stands for no manager, no mission and a mission that isn't running alike, so callers need
// just one test.
Ref<AudienceMission> RunningRequest() {
    Ref<AudienceMissionManager> manager = AudienceMissionManager::instance;
    Ref<AudienceMission> mission = manager ? manager->CurrentNormalMission() : nullptr;
    return mission && mission->IsRunning() ? mission : nullptr;
}

float RoomToEnemy(const Fighter& fighter) { return Length(Fighter::WayTo(*fighter.Enemy())); }

// Where a lap around the middle of the arena leads next.
Vec3 AlongTheLap(const Fighter& fighter, float radius) {
    // In the exact middle no direction leads outward, so Forward stands in for it.
    Vec3 outward = Flat(fighter.Here()) == Zero ? Forward : Normalized(Flat(fighter.Here()));
    // The goal is 25 degrees further round and moves on with the fighter. From 5 units out with a
    // radius of 14 it lies 14 units out, so the path widens into the circle.
    return AngleAxis(25, Up) * outward * radius;
}

void RunLaps(Fighter& fighter) { fighter.WalkTo(AlongTheLap(fighter, 14), 0); }

void Spin(Fighter& fighter) {
    constexpr float DegreesASecond = 500;
    // The direction follows from the clock alone: 500 degrees a second make a full turn in 0.72
    // seconds.
    fighter.Steer(AngleAxis(fighter.Now() * DegreesASecond, Up) * Forward);
}

void JumpIfStanding(Fighter& fighter) {
    if (PlayerUnit::Current()->IsOnGround()) fighter.Press(InputConsts::Jump);
}

// True once the enemy is that far.
bool BackAway(Fighter& fighter, float room) {
    if (RoomToEnemy(fighter) >= room) return true;
    RunLaps(fighter);
    return false;
}

// Takes several calls: it closes in to less than 6 units, dashes, and presses Attack once the
// animator is in the "Dash" state.
void Thrust(Fighter& fighter) {
    constexpr float DashLength = 6;
    fighter.Steer(Fighter::WayTo(*fighter.Enemy()));
    if (PlayerUnit::Current()->Animator()->Current().Is("Dash")) return fighter.Press(InputConsts::Attack);
    if (RoomToEnemy(fighter) < DashLength) fighter.Dash();
}

void StrikeFromTheAir(Fighter& fighter, const UnitBase& target) {
    constexpr float OnTop = 4;
    // Standing on something higher than 4 units, it heads for the middle of the arena to get down.
    if (fighter.Here().y > OnTop && PlayerUnit::Current()->IsOnGround())
        return fighter.Steer(-fighter.Here());
    // It jumps only within reach; later calls find it off the ground and go on to the attack.
    if (Length(Fighter::WayTo(target)) <= fighter.reach && PlayerUnit::Current()->IsOnGround())
        return fighter.Press(InputConsts::Jump);
    fighter.Attack(target);
    if (fighter.Here().y > 1) fighter.Steer(Zero);   // or it lands on top
}

void StrikePart(Fighter& fighter, const UnitPart& part) {
    constexpr float OverTheHead = 3.5f;
    // A part at a height of 4 is struck with a jump, one at 3 from the ground.
    part.Position().y > OverTheHead ? StrikeFromTheAir(fighter, part) : fighter.Attack(part);
}

void TouchNextPoint(Fighter& fighter, const NAM_1014_走位& mission) {
    for (const Ref<SceneObject>& point : mission.Points()) {
        // Empty entries are passed over, so the first point that still exists is the goal. With
        // none left it gives no input.
        if (point) return void(fighter.WalkTo(point->Position(), 0));
    }
}

void GoToDesk(Fighter& fighter, bool strikes) {
    Vec3 desk = CommentaryDeskControl::Current()->CommentaryDesk->ActualPosition();
    if (!fighter.WalkTo(desk, 2.4f) || !strikes) return;
    // It turns to the desk before the blow, since the walk may have ended facing elsewhere.
    fighter.Steer(desk - fighter.Here());
    fighter.Strike();
}

bool PerformFor(Fighter& fighter, FansDirection side) {
    const Ref<Seat>* seat = AudienceManager::instance->fansSeatDic.Find(side);
    if (!seat || !Performs::CanPerform()) return false;
    // The goal lies 12 units from the middle towards the seat: for a seat at (0, 0, 30) that is
    // (0, 0, 12).
    if (fighter.WalkTo(Normalized(Flat((*seat)->Position())) * 12.0f, 3)) fighter.Press(InputConsts::Perform);
    return true;
}

bool Fetch(Fighter& fighter, bool (PickableProp::*isWanted)() const) {
    // The distance is ignored here, so only the limits in Nearest itself apply.
    auto prop = CollectsProps::Nearest(fighter, [&](PickableProp& one, float) { return (one.*isWanted)(); });
    if (prop) fighter.WalkTo(prop->Position(), 0);
    return bool(prop);
}

// False means that nothing was done for the mission. The casts are unchecked: a number must stay
// paired with the class that its case names.
bool Grant(Fighter& fighter, AudienceMission& mission) {
    switch (mission.m_ID) {
        case 1001:
        case 1011: RunLaps(fighter); break;
        case 1002:
        case BeKnockedFlying:
        case TakeDamage: fighter.Attack(*fighter.Enemy()); break;
        case 1005:
            // With a boss item already in hand there is nothing to fetch.
            return !PlayerUnit::Current()->HasBossItemSkill() &&
                   Fetch(fighter, &PickableProp::IsBossItemTypeProp);
        case 1006:
        case 1007:
        case 1008: {
            Ref<UnitPart> part = static_cast<PartMission&>(mission).MarkedPart();
            if (!part) return false;
            StrikePart(fighter, *part);
            break;
        }
        case 1010: return Fetch(fighter, &PickableProp::IsGoldTypeProp);
        case 1013:
            // Once the timer is past 0.2 it stands still even if the enemy comes close, because
            // BackAway is then not called at all.
            if (mission.Timer() > 0.2f || BackAway(fighter, 12)) fighter.Steer(Zero);
            break;
        case 1014: TouchNextPoint(fighter, static_cast<NAM_1014_走位&>(mission)); break;
        case 1015: Spin(fighter); break;
        case 1017: Thrust(fighter); break;
        case 1018: StrikeFromTheAir(fighter, *fighter.Enemy()); break;
        case 1019: fighter.WalkTo(static_cast<NAM_1019_站位&>(mission).Ring()->Position(), 2); break;
        case 1020:
            fighter.Steer(-Fighter::WayTo(*fighter.Enemy()));
            // The blow comes only with 4 units or more between the two; nearer than that, BackAway
            // runs laps instead.
            if (BackAway(fighter, 4)) fighter.Strike();
            break;
        case 1021: GoToDesk(fighter, false); break;
        case 1022: fighter.WalkTo(AlongTheLap(fighter, 20), 0); break;
        case 1023: return PerformFor(fighter, static_cast<NAM_1023_某方表演&>(mission).TargetDirection());
        case 1024:
            RunLaps(fighter);
            fighter.Dash();
            break;
        case 2008: GoToDesk(fighter, true); break;
        case 2011:
            Spin(fighter);
            JumpIfStanding(fighter);
            break;
        default: return false;
    }
    return true;
}

}   // namespace

bool GrantsRequests::Act(Fighter& fighter) {
    Ref<AudienceMission> mission = RunningRequest();
    // Any change of mission restarts the clock, also a change to none.
    if (std::exchange(tried, mission) != mission) triedSince = fighter.Now();
    float knownFor = fighter.Now() - triedSince - overlooks;
    // With overlooks 20 and patience 30 it tries from second 20 to 50, rests until 80, then tries
    // again. The test for a negative time is needed because fmod keeps the sign, and a negative
    // remainder would pass as willing.
    bool isFedUp = knownFor < 0 || std::fmod(knownFor, 2 * patience) > patience;
    return mission && fighter.Enemy() && !isFedUp && Grant(fighter, *mission);
}

// It takes blows on request only while it can afford them.
bool GrantsRequests::DefiesDanger() const {
    constexpr float Healthy = 0.6f;
    Ref<AudienceMission> mission = RunningRequest();
    return mission && (mission->m_ID == BeKnockedFlying || mission->m_ID == TakeDamage) &&
           PlayerUnit::Current()->HpPercent() > Healthy;
}
