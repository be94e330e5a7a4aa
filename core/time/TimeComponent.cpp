/*
 * Ties an object to a time group, which is looked up by name once and then kept. From the start on
 * the component listens to the group's scale, and a change of group moves the listening along with
 * it.
 */
#include "core/time/TimeComponent.h"

#include "core/time/TimeManager.h"

REGISTER_COMPONENT(TimeComponent) {
    Field("groupName", &TimeComponent::groupName);
    Property("deltaTime", &TimeComponent::DeltaTime);
    Operation("ChangeTimeGroup", &TimeComponent::ChangeTimeGroup);
}

// In a scene without groups time runs at its usual pace.
static TimeGroup& FindGroup(std::string_view name) {
    static TimeGroup usual;
    return TimeManager::instance ? TimeManager::instance->GetTimeGroupByName(name) : usual;
}

TimeGroup& TimeComponent::GetTimeGroup() const {
    if (!timeGroup) timeGroup = &FindGroup(groupName);
    return *timeGroup;
}

void TimeComponent::OnStart() { Listen(); }

void TimeComponent::Listen() {
    GetTimeGroup().onRealTimeScaleChanged.Add(this, &TimeComponent::OnRealTimeScaleChanged);
    isListening = true;
    // The event tells of later changes only, so the present scale is handed over here.
    OnRealTimeScaleChanged(RealTimeScale());
}

void TimeComponent::ChangeTimeGroup(std::string_view name) {
    // Before the start there is nothing to take back; OnStart will then listen to the group chosen
    // here.
    if (isListening) {
        GetTimeGroup().onRealTimeScaleChanged.Remove(this, &TimeComponent::OnRealTimeScaleChanged);
    }
    timeGroup = &FindGroup(name);
    if (isListening) Listen();
}
