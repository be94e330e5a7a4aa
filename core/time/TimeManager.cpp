#include "core/time/TimeManager.h"

REGISTER_COMPONENT(TimeManager) { Field("groupNames", &TimeManager::groupNames); }

TimeGroup& TimeManager::GetTimeGroupByName(std::string_view) { return global; }
void TimeManager::Pause() {}
void TimeManager::Resume() {}
void TimeManager::Reset() {}
