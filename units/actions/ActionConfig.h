#pragma once

#include <functional>
#include <string>
#include <vector>

// What an action does at one moment of its animation, once in each visit of the state.
struct ActionEventConfig {
    float EventTimePoint = 0;   // 1 is the end of the state's first pass
    std::function<void()> TriggerAction;

    void RunAction();
    void Reset() { hasRun = false; }

private:
    bool hasRun = false;
};

// An action that an animator state plays: when its blow falls, and when another order may cut it short. All
// times are parts of the state's length.
class ActionConfig {
public:
    explicit ActionConfig(std::string stateName = {}) : StateName(std::move(stateName)) {}
    virtual ~ActionConfig() = default;

    std::string GroupTag;
    std::string StateName;
    bool RunInTransitionToOther = true;   // also while the animator blends
    std::vector<ActionEventConfig> ActionEventList;
    float RecevieOrderMinTimePoint = 0, RecevieOrderMaxTimePoint = 1;
    float ActionPreTimePoint = 0;   // winding up until here; the player's animator has rules of its own
    float ActionEndTimePoint = 0;   // recovering from here on

    void RegistEvent(float timePoint, std::function<void()> action);
    void RunEvents(float time);
    void ResetEvent();
    virtual void OnActionExit() {}

    bool IsInActionPreTime(float time) const { return time <= ActionPreTimePoint; }
    bool IsInActionEndTime(float time) const { return time >= ActionEndTimePoint; }
    bool CheckCanReceiveOrder(float time) const {
        return time >= RecevieOrderMinTimePoint && time <= RecevieOrderMaxTimePoint;
    }
    bool CheckCanCancelAction(float time) const { return IsInActionEndTime(time) || IsInActionPreTime(time); }
};
