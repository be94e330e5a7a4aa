#pragma once

#include "engine/Event.h"

#include <string>
#include <utility>
#include <vector>

// Things that share one pace. A group's time is the unscaled frame time multiplied by its own factors and
// by the global group's; the engine's scale plays no part in it.
class TimeGroup : public Referable {
public:
    // Raised with the new real scale, also when it is the same as before.
    Event<float> onRealTimeScaleChanged;

    explicit TimeGroup(std::string groupName = {}) : groupName(std::move(groupName)) {}

    const std::string& GroupName() const { return groupName; }
    TimeGroup* ParentGroup() const { return parent; }
    void SetParentGroup(TimeGroup* group);

    // Each system puts its factor under a key of its own (TimeScaleKeyConfig). Factors multiply; one below 0
    // counts as 0.
    void TimeGroupAddChangeTimeScale(const std::string& key, float value);
    void TimeGroupRemoveChangeTimeScale(const std::string& key);
    // In place of all factors, until it is removed. A forced scale of exactly 1 forces nothing.
    void ForceSet(float value);
    void RemoveForceSet() { ForceSet(1); }
    // Without factors and forced scale. Tweens and timed removals go on.
    void Reset();

    float GetTimeScaleResult() const { return forced != 1 ? forced : product; }   // the own one
    float RealTimeScale() const;                                                  // with the global group's
    float DeltaTime() const;
    float FixedDeltaTime() const;   // of one physics step

private:
    void CalculateTimeScaleResult();
    void ReportScale() { onRealTimeScaleChanged(RealTimeScale()); }
    void OnParentScaleChanged(float) { ReportScale(); }

    std::string groupName;
    TimeGroup* parent = nullptr;
    std::vector<std::pair<std::string, float>> factors;
    float forced = 1;
    float product = 1;
};
