#pragma once

#include "core/time/TimeGroup.h"
#include "engine/Component.h"
#include "engine/ResetAtStop.h"

#include <memory>

// The time groups of the game: the global one and the named ones below it.
//
//     "TimeManager": { "groupNames": ["Player", "Boss"] }
class TimeManager : public Component {
public:
    static inline Ref<TimeManager> instance;
    static inline float fixedUnscaledDeltaTime = Time::StepLength;
    static inline const ResetAtStop reset{fixedUnscaledDeltaTime};

    std::vector<std::string> groupNames;   // of the named groups

    TimeGroup& GlobalTimeGroup() { return global; }
    // Without the global one.
    const std::vector<std::unique_ptr<TimeGroup>>& TimeGroups() const { return timeGroups; }
    // The global group for an unknown name.
    TimeGroup& GetTimeGroupByName(std::string_view name);

    // Of the groups. Who pauses the whole game also stops the engine's clock, with Time::SetPaused.
    void Pause() { global.ForceSet(0); }
    void Resume() { global.RemoveForceSet(); }
    // All groups and the engine's clock run at full speed again.
    void Reset();

    void OnCreate() override;

private:
    TimeGroup global{"Global"};
    std::vector<std::unique_ptr<TimeGroup>> timeGroups;
};
