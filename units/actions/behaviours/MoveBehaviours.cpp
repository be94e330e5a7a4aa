#include "units/actions/behaviours/MoveBehaviours.h"

#include "core/util/CommonUtil.h"
#include "engine/physics/Body.h"
#include "player/effects/EffectFactory.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"
#include "units/movement/ExtraMovementMgrComponent.h"

REGISTER_RECORD(ForceMoveBehaviour) {
    Field("distance", &ForceMoveBehaviour::Distance);
    Field("time", &ForceMoveBehaviour::Time);
    Field("curve", &ForceMoveBehaviour::SpdCurve);
    Field("from", &ForceMoveBehaviour::MoveTiming);
    Field("turnsToInput", &ForceMoveBehaviour::TurnToInputDirection);
    Field("endsWithState", &ForceMoveBehaviour::InterruptMoveOnExit);
    Field("id", &ForceMoveBehaviour::IdString);
}
REGISTER_RECORD(AirAttackForceMoveBehaviour) {
    Field("from", &AirAttackForceMoveBehaviour::floatingStartTime);
    Field("duration", &AirAttackForceMoveBehaviour::floatingDuration);
    Field("speed", &AirAttackForceMoveBehaviour::floatingSpeed);
}
REGISTER_RECORD(DashState) {
    Field("distance", &DashState::Distance);
    Field("time", &DashState::Time);
    Field("curve", &DashState::SpdCurve);
    Field("from", &DashState::MoveTiming);
    Field("turnsToInput", &DashState::TurnToInputDirection);
    Field("endsWithState", &DashState::RemoveMoveEffectOnStateExit);
    Field("reverse", &DashState::reverse);
    Field("sideways", &DashState::horizontalMove);
    Field("effect", &DashState::DashEffectOnUnit);
}

// Over a distance, along a curve that says how much of it is covered.
static std::shared_ptr<ExtraMovementHandler> NewMovement(float distance, float time, const Curve& curve,
                                                         const Vec3& direction) {
    auto movement = ExtraMovementHandler::New();
    movement->CureveControlType = CureveControlType::ByDistance;
    movement->SetMoveDistance(distance).SetLastTime(time).SetMovementCurve(curve).SetDirection(direction);
    return movement;
}

void ForceMoveBehaviour::OnUpdate(const StateInfo& state) {
    if (!MoveTiming.CheckTiming(state.time)) return;
    Ref<UnitBase> unit = Master();
    if (!unit) return;
    if (TurnToInputDirection) ActionManager()->TryTurnToInputDirection();
    movement = NewMovement(Distance, Time, SpdCurve, unit->object->Forward());
    movement->SetMasterAndRun(unit->ExtraMovementMgr());
}

void ForceMoveBehaviour::OnExit(const StateInfo&) {
    MoveTiming.ResetTiming();
    if (InterruptMoveOnExit && movement) movement->Remove();
    movement = nullptr;
}

void AirAttackForceMoveBehaviour::OnUpdate(const StateInfo& state) {
    constexpr float HangingSpeed = 1;
    Ref<Body> body = unit ? unit->Rigidbody() : nullptr;
    if (!body) return;
    if (state.time >= floatingStartTime && state.time <= floatingStartTime + floatingDuration) {
        body->velocity.y = floatingSpeed;
    }
    if (animator->speed < 1) body->velocity.y = HangingSpeed;
}

void DashState::Follow(const StateInfo& state) {
    if (MoveTiming.CheckTiming(state.time)) StartDash();
}

Vec3 DashState::Direction(const UnitBase& unit) const {
    Vec3 direction = horizontalMove ? -unit.object->Right() : unit.object->Forward();
    return reverse ? -direction : direction;
}

// The player slides along the fence; whoever strikes on his way would slide out of the lane that he has shown.
float DashState::Way(const UnitBase& unit, const Vec3& direction) const {
    constexpr float ToFence = 1;
    if (unit.IsPlayerUnit()) return Distance;
    return std::max(CommonUtil::CheckIfMovementHitWall(unit.Position(), direction, Distance, ToFence), 0.0f);
}

void DashState::StartDash() {
    Ref<UnitBase> unit = Master();
    if (!unit) return;
    StopDash();
    if (TurnToInputDirection) ActionManager()->TryTurnToInputDirection();
    if (!DashEffectOnUnit.empty()) {
        effect = EffectFactory::CreateEffect(DashEffectOnUnit);
        if (effect) effect->SetLifeTime(-1).SetToTarget(unit->AttachPoints.Origin, true);
    }
    Vec3 direction = Direction(*unit);
    currentDash = NewMovement(Way(*unit, direction), Time, SpdCurve, direction);
    currentDash->OnRemoveAction = [self = Ref(this), target = Ref(animator)] {
        if (target) target->SetBool("_dashing", false);
        if (self) self->RemoveEffect();
    };
    currentDash->SetMasterAndRun(unit->ExtraMovementMgr());
    animator->SetBool("_dashing", true);
}

void DashState::StopDash() {
    if (currentDash) currentDash->Remove();
    currentDash = nullptr;
    RemoveEffect();
}

void DashState::RemoveEffect() {
    if (effect) effect->Remove();
    effect = nullptr;
}

void DashState::OnExit(const StateInfo&) {
    animator->SetBool("_dashing", false);
    if (RemoveMoveEffectOnStateExit && currentDash) currentDash->Remove();
    MoveTiming.ResetTiming();
}
