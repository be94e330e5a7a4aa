/*
 * Makes the named groups from the scene's list, hangs each below the global one and finds them by
 * name. A reset clears the engine's clock first and then the groups, which report their new
 * scales.
 */
#include "core/time/TimeManager.h"

REGISTER_COMPONENT(TimeManager) {
    Order(-100);   // whatever moves asks for its group
    Field("groupNames", &TimeManager::groupNames);
    Operation("Pause", &TimeManager::Pause);
    Operation("Resume", &TimeManager::Resume);
    Operation("Reset", &TimeManager::Reset);
}

void TimeManager::OnCreate() {
    instance = this;
    for (const std::string& name : groupNames) {
        // Held by pointer, so that references given out stay good when the list grows.
        timeGroups.push_back(std::make_unique<TimeGroup>(name));
        timeGroups.back()->SetParentGroup(&global);
    }
}

TimeGroup& TimeManager::GetTimeGroupByName(std::string_view name) {
    for (auto& group : timeGroups) {
        if (group->GroupName() == name) return *group;
    }
    return global;
}

void TimeManager::Reset() {
    Time::SetScale(1);
    Time::SetPaused(false);   // a scene that was left out of its pause menu
    // The named groups report here too, still with their old factors, and once more after their
    // own reset.
    global.Reset();
    for (auto& group : timeGroups) group->Reset();
}
