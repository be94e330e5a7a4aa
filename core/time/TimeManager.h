#pragma once

#include "core/time/TimeGroup.h"
#include "engine/Component.h"

#include <memory>

// The time groups of the game: the global one and the named ones below it ("Player", "Boss").
class TimeManager : public Component {
public:
    static inline Ref<TimeManager> instance;

    std::vector<std::string> groupNames;   // of the named groups

    TimeGroup& GlobalTimeGroup() { return global; }
    const std::vector<std::unique_ptr<TimeGroup>>& TimeGroups() const { return timeGroups; }
    // The global group for an unknown name.
    TimeGroup& GetTimeGroupByName(std::string_view name);
    void Pause();
    void Resume();
    void Reset();   // the engine's scale, too

private:
    TimeGroup global{"Global"};
    std::vector<std::unique_ptr<TimeGroup>> timeGroups;
};
