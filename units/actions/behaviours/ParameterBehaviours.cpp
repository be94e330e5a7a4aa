#include "units/actions/behaviours/ParameterBehaviours.h"

#include "core/time/TimeComponent.h"
#include "engine/Log.h"
#include "units/actions/ActionManagerBase.h"

REGISTER_ENUM(SetTiming) {
    Member("OnStateEnter", SetTiming::OnStateEnter);
    Member("OnStateExit", SetTiming::OnStateExit);
    Member("Both", SetTiming::Both);
}
REGISTER_RECORD(AutoSetParameter) { Field("on", &AutoSetParameter::Timing); }
REGISTER_RECORD(AutoResetTrigger) { Field("name", &AutoResetTrigger::triggerName); }
REGISTER_RECORD(AutoSetBool) {
    Field("name", &AutoSetBool::Name);
    Field("value", &AutoSetBool::SetBool);
    Field("if", &AutoSetBool::prerequisite);
}
REGISTER_RECORD(AutoSetFloat) {
    Field("name", &AutoSetFloat::Name);
    Field("value", &AutoSetFloat::Value);
}
REGISTER_RECORD(DelaySetBool) {
    Field("delay", &DelaySetBool::delay);
    Field("name", &DelaySetBool::paramName);
    Field("if", &DelaySetBool::prerequisite);
    Field("value", &DelaySetBool::value);
    Field("setsOnExit", &DelaySetBool::forceSetWhenExit);
}
REGISTER_RECORD(IsDashingReset) {}
REGISTER_RECORD(SendStateMachineEvent) {
    Field("name", &SendStateMachineEvent::eventName);
    Field("on", &SendStateMachineEvent::eventFilter);
}

static bool Has(SetTiming set, SetTiming moment) {
    return (static_cast<int>(set) & static_cast<int>(moment)) != 0;
}

void AutoSetParameter::OnEnter(const StateInfo&) {
    if (Has(Timing, SetTiming::OnStateEnter)) AutoSet();
}

void AutoSetParameter::OnExit(const StateInfo&) {
    if (Has(Timing, SetTiming::OnStateExit)) AutoSet();
}

void AutoSetBool::AutoSet() {
    if (prerequisite.empty() || animator->Bool(prerequisite)) animator->SetBool(Name, SetBool);
}

void DelaySetBool::OnEnter(const StateInfo&) {
    timer = 0;
    hasSet = !prerequisite.empty() && !animator->Bool(prerequisite);
    timeComponent = animator->object->GetAbove<TimeComponent>();
}

void DelaySetBool::OnUpdate(const StateInfo&) {
    if (hasSet) return;
    timer += (timeComponent ? timeComponent->DeltaTime() : Time::Delta()) * animator->speed;
    if (!Time::HasCome(timer, delay)) return;
    animator->SetBool(paramName, value);
    hasSet = true;
}

void DelaySetBool::OnExit(const StateInfo&) {
    if (forceSetWhenExit) animator->SetBool(paramName, value);
}

void IsDashingReset::OnEnter(const StateInfo&) {
    Log::Info("OnStateEnter");
    animator->SetBool("IsDashing", true);
}

void IsDashingReset::OnExit(const StateInfo&) {
    Log::Info("OnStateExit");
    animator->SetBool("IsDashing", false);
}

void SendStateMachineEvent::OnEnter(const StateInfo&) {
    if (!manager) manager = ActionManager();
    if (manager && Has(eventFilter, EventFilter::OnStateEnter)) manager->OnStateEnterEvent(eventName);
}

void SendStateMachineEvent::OnExit(const StateInfo&) {
    if (manager && Has(eventFilter, EventFilter::OnStateExit)) manager->OnStateExitEvent(eventName);
}
