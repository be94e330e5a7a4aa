#include "units/actions/ActionConfig.h"

#include "engine/runtime/Guard.h"

void ActionEventConfig::RunAction() {
    if (!TriggerAction || hasRun) return;
    hasRun = true;
    Guard::Run("an event of an action", TriggerAction);
}

void ActionConfig::RegistEvent(float timePoint, std::function<void()> action) {
    ActionEventConfig& event = ActionEventList.emplace_back();
    event.EventTimePoint = timePoint;
    event.TriggerAction = std::move(action);
}

void ActionConfig::RunEvents(float time) {
    for (size_t i = 0; i < ActionEventList.size(); ++i) {
        if (ActionEventList[i].EventTimePoint <= time) ActionEventList[i].RunAction();
    }
}

void ActionConfig::ResetEvent() {
    for (ActionEventConfig& event : ActionEventList) event.Reset();
}
