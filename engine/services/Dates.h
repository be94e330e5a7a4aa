#pragma once

#include "engine/Routine.h"
#include "engine/data/DateTime.h"

// The calendar. The stand-in begins every run on the same day at noon and goes on with the game's real time.
class Dates {
public:
    bool localTimeIsKnown = true;

    virtual ~Dates() = default;
    // By the local clock; by UTC when that is unknown.
    DateTime Now();
    // From a time server, which cannot be set wrong by the player; Now() when it does not answer. Its address
    // is the build setting "timeServer".
    Task<DateTime> NetworkNow();
    void Set(const DateTime& now);

protected:
    virtual DateTime UtcNow();

private:
    DateTime start{2024, 5, 1, 12, 0, 0, DateTime::Clock::Utc};
    double startedAt = 0;   // real seconds of the game
};

class SystemDates : public Dates {
protected:
    DateTime UtcNow() override;
};
