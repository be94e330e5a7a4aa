#pragma once

#include "engine/Convert.h"
#include "engine/animation/Animator.h"

class ActionManagerBase;
class UnitBase;

// A moment of a state's visit, as a part of the state's length. In data files just that number.
struct BehaviourTiming {
    float Timing = 0;
    bool Actived = false;   // has come in this visit

    bool CheckTiming(float stateProgress);   // true once
    void ResetTiming() { Actived = false; }
};
DECLARE_CONVERTER(BehaviourTiming);

// What the states of a unit's animator do to the unit.
class UnitStateBehaviour : public StateBehaviour {
protected:
    // Beside the animator; none, and a log line, when it is missing.
    Ref<ActionManagerBase> ActionManager() const;
    Ref<UnitBase> Master() const;
};

// Gives the unit something from one moment of a state to another, and takes it back when the state is cut
// short. The end may lie above 1 for a state that loops.
//
//     "Dodge": { ..., "InvincibleBehaviour": { "from": 0.2, "to": 0.6 } }
class TempStateBehaviour : public UnitStateBehaviour {
public:
    bool TryReleaseActionOnExit = true;
    BehaviourTiming LimitTiming;
    BehaviourTiming ReleaseLimitTiming{1};

    virtual void OnAffect(const StateInfo&) {}
    virtual void OnRelease(const StateInfo&) {}

    void OnEnter(const StateInfo& state) override { Follow(state); }
    void OnUpdate(const StateInfo& state) override { Follow(state); }
    void OnExit(const StateInfo& state) override;

protected:
    virtual void ResetBehaviour();

private:
    void Follow(const StateInfo& state);
    void TryRelease(const StateInfo& state);

    bool isReleased = false;
};

// Switches something of the unit on and off again.
class UnitSwitchBehaviour : public TempStateBehaviour {
public:
    void OnAffect(const StateInfo&) override;
    void OnRelease(const StateInfo&) override;

protected:
    virtual void Switch(UnitBase& unit, bool on) = 0;

private:
    Ref<UnitBase> switched;
};
