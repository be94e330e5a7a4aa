#pragma once

#include "engine/Event.h"

#include <string>
#include <utility>
#include <vector>

// Things that share one pace. A group's time is the unscaled frame time multiplied by its own factors and
// by the global group's; the engine's scale plays no part in it.
class TimeGroup : public Referable {
public:
    explicit TimeGroup(std::string groupName = {}) : groupName(std::move(groupName)) {}

    const std::string& GroupName() const { return groupName; }
    TimeGroup* ParentGroup() const { return parent; }
    void SetParentGroup(TimeGroup* group);

    // Each system puts its factor under a key of its own (TimeScaleKeyConfig).
    void TimeGroupAddChangeTimeScale(const std::string& key, float value);
    void TimeGroupRemoveChangeTimeScale(const std::string& key);
    void ForceSet(float value);
    void RemoveForceSet();
    void Reset();

    float GetTimeScaleResult() const;   // the own one
    float RealTimeScale() const;        // with the global group's
    float DeltaTime() const;
    float FixedDeltaTime() const;
    Event<float> onRealTimeScaleChanged;

private:
    std::string groupName;
    TimeGroup* parent = nullptr;
    std::vector<std::pair<std::string, float>> factors;
    float forced = 1;    // exactly 1: not forced
    float product = 1;
};
