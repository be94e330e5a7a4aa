#pragma once

#include "engine/Component.h"

class Agent;
class UnitBase;

// Suicide and Warrior run straight at their target, the former only on the walkable surface. Ranger keeps a
// distance. Wander strolls about the arena and has no target.
enum class AiType { Suicide = 0, Ranger = 1, Warrior = 2, Wander = 3 };

// Walks a small enemy: chooses a destination every half second and turns the unit to its target.
class SimpleMovementAIBase : public Component {
public:
    bool AutoSetPlayerAsTarget = true;   // otherwise a boss: for units that fight for the player
    ::AiType AiType = ::AiType::Suicide;
    Ref<UnitBase> Target;
    float KeepMinRange = 2, KeepMaxRange = 6;   // of a Ranger
    float ReJudgeIntervalTime = 0.5f;           // scaled seconds

    // Each stop wants one release. Forced, it forgets the others and leaves the agent as it is.
    void SetStopAi(bool setStopAi, bool forceSet);
    void ResetStopAiState() { stopAiCount = 0; }
    bool IsStopAi() const { return stopAiCount > 0; }
    void FindTarget(Ref<UnitBase> unit) { Target = unit; }
    void LostTarget() { Target = nullptr; }
    Ref<UnitBase> Self();

    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnMoveOrdersChanged();
    void Turn();
    void ChooseDestination();
    void KeepDistance();

    Ref<UnitBase> self;
    Ref<Agent> agent;
    int stopAiCount = 0;
    float timer = 0;
};
