#include "units/enemies/SimpleMovementAIBase.h"

#include "core/config/BattleFieldSize.h"
#include "engine/Random.h"
#include "engine/navigation/Agent.h"
#include "units/UnitBase.h"
#include "units/enemies/SimpleEnemyAiBase.h"

#include <stdexcept>

REGISTER_ENUM(AiType) {
    Member("Suicide", AiType::Suicide);
    Member("Ranger", AiType::Ranger);
    Member("Warrior", AiType::Warrior);
    Member("Wander", AiType::Wander);
}

REGISTER_COMPONENT(SimpleMovementAIBase) {
    Field("followsPlayer", &SimpleMovementAIBase::AutoSetPlayerAsTarget);
    Field("type", &SimpleMovementAIBase::AiType);
    Field("minRange", &SimpleMovementAIBase::KeepMinRange);
    Field("maxRange", &SimpleMovementAIBase::KeepMaxRange);
    Field("interval", &SimpleMovementAIBase::ReJudgeIntervalTime);
}

Ref<UnitBase> SimpleMovementAIBase::Self() {
    if (!self) self = Get<UnitBase>();
    return self;
}

void SimpleMovementAIBase::OnCreate() {
    agent = Get<Agent>();
    Self()->ForbidMoveOrderState.OnStateChangeEvent.Add(this, [this](bool) { OnMoveOrdersChanged(); });
    agent->speed = Self()->StatusData.MoveSpdData;
    agent->angularSpeed = Self()->StatusData.TurnSpdData;
}

void SimpleMovementAIBase::OnEnable() {
    timer = ReJudgeIntervalTime;
    if (agent) agent->SetEnabled(true);
}

void SimpleMovementAIBase::OnStart() {
    agent->turns = false;
    if (AiType == ::AiType::Wander || Target) return;
    FindTarget(SimpleEnemyAiBase::ChooseTarget(AutoSetPlayerAsTarget));
}

void SimpleMovementAIBase::OnMoveOrdersChanged() {
    if (!Self()->ForbidMoveOrderState.IsActive() || !agent->IsRunning()) return;
    agent->SetStopped(true);
    agent->ClearPath();
}

void SimpleMovementAIBase::SetStopAi(bool setStopAi, bool forceSet) {
    if (forceSet) {
        stopAiCount = setStopAi ? 1 : -1;
        return;
    }
    stopAiCount += setStopAi ? 1 : -1;
    agent->SetStopped(IsStopAi());
}

void SimpleMovementAIBase::OnUpdate() {
    if (IsStopAi() || !Self()->IsAlive()) return;
    if (!self->ForbidTurnOrderState.IsActive()) Turn();
    timer += Time::Delta();
    if (timer <= ReJudgeIntervalTime) return;
    timer = 0;
    ChooseDestination();
}

void SimpleMovementAIBase::Turn() {
    // It stands upright, and the mark of its blow flat on the ground, also when the player is in the air.
    Vec3 way = Flat(Target ? Target->Position() - Position() : agent->Velocity());
    if (way == Zero) return;
    float share = Clamp01(agent->angularSpeed * Time::Delta());
    object->SetRotation(Slerp(object->Rotation(), LookRotation(way), share));
}

void SimpleMovementAIBase::ChooseDestination() {
    if (!agent->IsEnabled() || self->ForbidMoveOrderState.IsActive()) return;
    agent->SetStopped(false);   // forbidden moves have stopped it
    switch (AiType) {
        case ::AiType::Suicide:
            if (Target && agent->IsOnSurface()) agent->SetDestination(Target->Position());
            break;
        case ::AiType::Warrior:
            if (Target) agent->SetDestination(Target->Position());
            break;
        case ::AiType::Ranger:
            if (Target) KeepDistance();
            break;
        case ::AiType::Wander: agent->SetDestination(BattleFieldSize::GetRandomPosition()); break;
        default: throw std::out_of_range("the kind of a movement AI");
    }
}

void SimpleMovementAIBase::KeepDistance() {
    constexpr float Shuffle = 0.6f;
    Vec3 place = Target->Position();
    float distance = Distance(Position(), place);
    if (distance < KeepMinRange || distance > KeepMaxRange) {
        float wanted = (KeepMinRange + KeepMaxRange) * Random::Range(0.3f, 0.8f);
        agent->SetDestination(place - Normalized(place - Position()) * wanted);
    } else if (Random::Chance(0.5f)) {
        agent->SetDestination(Position() + Flat(Random::InSphere()) * Shuffle);
    }
}
