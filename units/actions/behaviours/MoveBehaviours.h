// States that carry their unit along.
#pragma once

#include "engine/tween/Curve.h"
#include "units/actions/behaviours/TempStateBehaviour.h"

#include <memory>

class EffectBase;
class ExtraMovementHandler;

// A push forward, once in each visit.
class ForceMoveBehaviour : public UnitStateBehaviour {
public:
    float Distance = 1;
    float Time = 1;                        // seconds
    Curve SpdCurve = Curve::EaseInOut();   // the share of the way that is covered
    BehaviourTiming MoveTiming;
    bool TurnToInputDirection = false;   // first
    bool InterruptMoveOnExit = false;
    std::string IdString;

    void OnUpdate(const StateInfo& state) override;
    void OnExit(const StateInfo&) override;

private:
    std::shared_ptr<ExtraMovementHandler> movement;
};

// Attacks in the air lift the unit for a while. It hangs while a hit holds the animator.
class AirAttackForceMoveBehaviour : public UnitStateBehaviour {
public:
    float floatingStartTime = 0.1f, floatingDuration = 0.5f;   // parts of the state
    float floatingSpeed = 12;

    void OnEnter(const StateInfo&) override { unit = Master(); }
    void OnUpdate(const StateInfo& state) override;

private:
    Ref<UnitBase> unit;
};

// Makes a state a dash.
class DashState : public UnitStateBehaviour {
public:
    Curve SpdCurve = Curve::EaseInOut();   // the share of the way that is covered
    float Distance = 1;
    float Time = 1;                            // seconds
    bool RemoveMoveEffectOnStateExit = true;   // the dash ends with the state
    BehaviourTiming MoveTiming;
    bool reverse = false;                // backward, or to the right
    bool horizontalMove = false;         // to the left
    bool TurnToInputDirection = false;   // first
    std::string DashEffectOnUnit;

    void OnEnter(const StateInfo& state) override { Follow(state); }
    void OnUpdate(const StateInfo& state) override { Follow(state); }
    void OnExit(const StateInfo&) override;

private:
    void Follow(const StateInfo& state);
    void StartDash();
    void StopDash();
    void RemoveEffect();
    Vec3 Direction(const UnitBase& unit) const;
    float Way(const UnitBase& unit, const Vec3& direction) const;

    std::shared_ptr<ExtraMovementHandler> currentDash;
    Ref<EffectBase> effect;
};
