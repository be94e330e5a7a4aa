// States that write parameters of their animator, or send words to the action manager.
#pragma once

#include "units/actions/behaviours/TempStateBehaviour.h"

class TimeComponent;

// When a state is entered, left, or both.
enum class SetTiming { OnStateEnter = 1, OnStateExit = 2, Both = 3 };
using EventFilter = SetTiming;

class AutoSetParameter : public StateBehaviour {
public:
    SetTiming Timing = SetTiming::OnStateEnter;

    virtual void AutoSet() {}

    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;
};

class AutoResetTrigger : public AutoSetParameter {
public:
    std::string triggerName;
    void AutoSet() override { animator->ResetTrigger(triggerName); }
};

class AutoSetBool : public AutoSetParameter {
public:
    std::string Name;
    bool SetBool = true;
    std::string prerequisite;   // another one that has to be true; empty: none
    void AutoSet() override;
};

class AutoSetFloat : public AutoSetParameter {
public:
    std::string Name;
    float Value = 0;
    void AutoSet() override { animator->SetFloat(Name, Value); }
};

// Writes a bool some time after the state was entered, on the time group of the unit.
class DelaySetBool : public StateBehaviour {
public:
    float delay = 3;   // seconds
    std::string paramName;
    std::string prerequisite;   // when that one is false on entering, it waits for the state's end
    bool value = false;
    bool forceSetWhenExit = true;

    void OnEnter(const StateInfo&) override;
    void OnUpdate(const StateInfo&) override;
    void OnExit(const StateInfo&) override;

private:
    float timer = 0;
    bool hasSet = false;
    Ref<TimeComponent> timeComponent;
};

class IsDashingReset : public StateBehaviour {
public:
    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;
};

class SendStateMachineEvent : public UnitStateBehaviour {
public:
    std::string eventName;
    EventFilter eventFilter = EventFilter::OnStateEnter;

    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;

private:
    Ref<ActionManagerBase> manager;
};
