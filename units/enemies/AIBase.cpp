#include "units/enemies/AIBase.h"

#include "engine/navigation/Agent.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(AIBase) {
    Field("slowsInTurns", &AIBase::AutoChangeSpdInTurn);
    Field("interval", &AIBase::ReJudgeIntervalTime);
    Operation("FindTarget", &AIBase::FindTarget);
    Operation("LostTarget", &AIBase::LostTarget);
}

void AIBase::OnCreate() {
    _agent = Get<Agent>();
    _selfUnit = Get<UnitBase>();
    _selfUnit->ForbidMoveOrderState.OnStateChangeEvent.Add(this, [this](bool) {
        if (!_selfUnit->ForbidMoveOrderState.IsActive()) return;
        _agent->SetStopped(true);
        _agent->ClearPath();
    });
    _agent->speed = _selfUnit->StatusData.MoveSpdData;
    _agent->angularSpeed = _selfUnit->StatusData.TurnSpdData;
    _agent->turns = false;
}

void AIBase::OnStep() {
    if (_selfUnit->IsDead()) return;
    _timer += Time::StepLength;
    if (_timer <= ReJudgeIntervalTime) return;
    _timer = 0;
    ReJudge();
}

void AIBase::OnUpdate() {
    if (_selfUnit->IsDead()) return;
    Vec3 way = Flat(Target ? Target->Position() - Position() : _agent->Velocity());
    if (way != Zero && !_selfUnit->ForbidTurnOrderState.IsActive()) {
        float share = Clamp01(_agent->angularSpeed * Time::Delta());
        object->SetRotation(Slerp(object->Rotation(), LookRotation(way), share));
    }
    // Three quarters of its speed at a right angle, half when it has to turn round.
    float turn = Target && AutoChangeSpdInTurn ? Angle(object->Forward(), _agent->WantedVelocity()) : 0;
    _speedFactor = turn > 90 ? 0.5f + 0.25f * std::sin(turn * DegToRad) : 1;
    _agent->speed = _speedFactor * _selfUnit->statusBase.MoveSpdMax;
}
