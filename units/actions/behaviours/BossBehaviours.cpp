#include "units/actions/behaviours/BossBehaviours.h"

#include "engine/tween/Tween.h"
#include "player/PlayerManager.h"
#include "units/UnitBase.h"
#include "units/addons/J3ActionControllerTest.h"

REGISTER_RECORD(FallAway) {
    Field("room", &FallAway::room);
    Field("time", &FallAway::time);
}
REGISTER_RECORD(AttackStateBehaviour) {}
REGISTER_RECORD(DashStateBehaviour) {}

void FallAway::OnEnter(const StateInfo&) {
    constexpr float ToFence = 16;   // units from the arena's middle
    Ref<UnitBase> boss = Master();
    if (!boss || !PlayerManager::instance || !PlayerManager::instance->PlayerObject()) return;
    Vec3 player = Flat(PlayerManager::instance->PlayerObject()->Position()), place = Flat(boss->Position());
    Vec3 way = place == player ? -boss->object->Forward() : Normalized(place - player);
    if (Distance(place, player) < room) place = player + way * room;
    if (Length(place) > ToFence) place = Normalized(place) * ToFence;
    Tween::Kill(boss->object);   // a leap or a dash ends here
    Tween::MoveTo(boss->object, place, time);
    Tween::LookAlong(boss->object, -way, time);
}

// --- A figure steered by hand

static J3ActionControllerTest& SteeringOf(const Animator& animator) {
    return *animator.object->GetAbove<J3ActionControllerTest>();
}

void AttackStateBehaviour::OnEnter(const StateInfo&) {
    SteeringOf(*animator).SetIsJumpable(false);
    SteeringOf(*animator).SetIsMovable(false);
}

void AttackStateBehaviour::OnExit(const StateInfo&) {
    SteeringOf(*animator).SetIsJumpable(true);
    SteeringOf(*animator).SetIsMovable(true);
}

void DashStateBehaviour::OnEnter(const StateInfo&) {
    SteeringOf(*animator).SetIsMovable(false);
    SteeringOf(*animator).DashAction();
}

void DashStateBehaviour::OnExit(const StateInfo&) { SteeringOf(*animator).SetIsMovable(true); }
