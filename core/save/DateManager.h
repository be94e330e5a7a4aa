#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"

class DateTime;

// Once a game has run for a day, gives the save what each day brings and tells the daily panels.
class DateManager : public Component {
public:
    static inline Event<> OnNextDayDelayEvent;   // the save is up to date by then
    static inline const ResetAtStop reset{OnNextDayDelayEvent};

    static double GetRemainTimeSpan(const DateTime& dateTime);   // seconds until then

    void OnCreate() override;
};
