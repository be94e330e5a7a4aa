/*
 * Works out the pace of a group from its keyed factors, a forced scale and the scale of its
 * parent. Whatever changes one of these ends in a report to the listeners. Groups listen to their
 * parent in the same way, so a change there is passed on to their own listeners.
 */
#include "core/time/TimeGroup.h"

#include "core/time/TimeManager.h"
#include "engine/Time.h"

#include <algorithm>

void TimeGroup::SetParentGroup(TimeGroup* group) {
    parent = group;
    if (group) group->onRealTimeScaleChanged.Add(this, &TimeGroup::OnParentScaleChanged);
}

void TimeGroup::TimeGroupAddChangeTimeScale(const std::string& key, float value) {
    value = std::max(value, 0.0f);
    // A key that is there already has its factor replaced, so setting 0.5 twice gives 0.5 and not
    // 0.25.
    auto factor = std::ranges::find(factors, key, &std::pair<std::string, float>::first);
    if (factor != factors.end()) {
        factor->second = value;
    } else {
        factors.emplace_back(key, value);
    }
    CalculateTimeScaleResult();
}

void TimeGroup::TimeGroupRemoveChangeTimeScale(const std::string& key) {
    std::erase_if(factors, [&](const auto& factor) { return factor.first == key; });
    CalculateTimeScaleResult();
}

void TimeGroup::CalculateTimeScaleResult() {
    // Multiplied anew each time, since a factor of 0 could not be divided out again: 0.5 and 0
    // give 0, and without the 0 it is 0.5 once more.
    product = 1;
    for (const auto& [key, factor] : factors) product *= factor;
    ReportScale();
}

void TimeGroup::ForceSet(float value) {
    forced = value;
    ReportScale();
}

void TimeGroup::Reset() {
    factors.clear();
    forced = 1;
    product = 1;
    ReportScale();
}

float TimeGroup::RealTimeScale() const {
    return parent ? GetTimeScaleResult() * parent->GetTimeScaleResult() : GetTimeScaleResult();
}

float TimeGroup::DeltaTime() const { return Time::UnscaledDelta() * RealTimeScale(); }

float TimeGroup::FixedDeltaTime() const { return TimeManager::fixedUnscaledDeltaTime * RealTimeScale(); }
