#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"

// When a day begins while the game runs, gives the save what it brings and tells the daily panels.
class DateManager : public Component {
public:
    static inline Event<> OnNextDayDelayEvent;   // the save is up to date by then
    static inline const ResetAtStop reset{OnNextDayDelayEvent};

    void OnCreate() override;

private:
    Routine WatchDays();
};
