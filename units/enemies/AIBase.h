#pragma once

#include "engine/Component.h"

class Agent;
class UnitBase;

// For a unit whose agent somebody else sends about: turns it to its target, or along its way, and slows it down in
// sharp turns.
class AIBase : public Component {
public:
    bool AutoChangeSpdInTurn = true;
    float ReJudgeIntervalTime = 1;   // seconds
    Ref<UnitBase> Target;

    float SpeedFactor() const { return _speedFactor; }
    void FindTarget(Ref<UnitBase> unit) { Target = unit; }
    void LostTarget() { Target = nullptr; }
    virtual void ReJudge() {}

    void OnCreate() override;
    void OnEnable() override { _timer = ReJudgeIntervalTime; }
    void OnStep() override;
    void OnUpdate() override;

private:
    Ref<Agent> _agent;
    Ref<UnitBase> _selfUnit;
    float _speedFactor = 1;
    float _timer = 0;
};
