#include "core/time/TimeGroup.h"

#include "engine/Time.h"

void TimeGroup::SetParentGroup(TimeGroup* group) { parent = group; }
void TimeGroup::TimeGroupAddChangeTimeScale(const std::string&, float) {}
void TimeGroup::TimeGroupRemoveChangeTimeScale(const std::string&) {}
void TimeGroup::ForceSet(float) {}
void TimeGroup::RemoveForceSet() {}
void TimeGroup::Reset() {}
float TimeGroup::GetTimeScaleResult() const { return forced != 1 ? forced : product; }
float TimeGroup::RealTimeScale() const { return GetTimeScaleResult(); }
float TimeGroup::DeltaTime() const { return Time::UnscaledDelta(); }
float TimeGroup::FixedDeltaTime() const { return Time::StepLength; }
