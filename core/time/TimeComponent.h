#pragma once

#include "core/time/TimeGroup.h"
#include "engine/Component.h"

// Says which time group its object lives in. What moves or animates the object takes its frame time here.
class TimeComponent : public Component {
public:
    std::string groupName;   // empty: the global group

    TimeGroup& GetTimeGroup() const;
    float DeltaTime() const { return GetTimeGroup().DeltaTime(); }
    float FixedDeltaTime() const { return GetTimeGroup().FixedDeltaTime(); }
    float RealTimeScale() const { return GetTimeGroup().RealTimeScale(); }

    // For reused objects, such as an effect that another gun fires now.
    void ChangeTimeGroup(std::string_view name);

    // Called at the start, and whenever the group's real scale may have changed.
    virtual void OnRealTimeScaleChanged(float /*realTimeScale*/) {}

    void OnStart() override;

private:
    void Listen();

    mutable Ref<TimeGroup> timeGroup;   // found on first use
    bool isListening = false;
};
