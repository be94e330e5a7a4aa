#include "core/time/TimeComponent.h"

#include "core/time/TimeManager.h"

REGISTER_COMPONENT(TimeComponent) {
    Field("groupName", &TimeComponent::groupName);
    Property("deltaTime", &TimeComponent::DeltaTime);
    Operation("ChangeTimeGroup", &TimeComponent::ChangeTimeGroup);
}

TimeGroup& TimeComponent::GetTimeGroup() const {
    if (!timeGroup) timeGroup = &TimeManager::instance->GetTimeGroupByName(groupName);
    return *timeGroup;
}

void TimeComponent::OnStart() { Listen(); }

void TimeComponent::Listen() {
    GetTimeGroup().onRealTimeScaleChanged.Add(this, &TimeComponent::OnRealTimeScaleChanged);
    isListening = true;
    OnRealTimeScaleChanged(RealTimeScale());
}

void TimeComponent::ChangeTimeGroup(std::string_view name) {
    if (isListening) {
        GetTimeGroup().onRealTimeScaleChanged.Remove(this, &TimeComponent::OnRealTimeScaleChanged);
    }
    timeGroup = &TimeManager::instance->GetTimeGroupByName(name);
    if (isListening) Listen();
}
