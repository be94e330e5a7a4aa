#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"

class DateTime;

// When a day begins while the game runs, gives the save what it brings and tells the daily panels.
class DateManager : public Component {
public:
    static inline Event<> OnNextDayDelayEvent;   // the save is up to date by then
    static inline const ResetAtStop reset{OnNextDayDelayEvent};

    static double GetRemainTimeSpan(const DateTime& dateTime);   // seconds until then

    void OnCreate() override;

private:
    Routine WatchDays();
};
