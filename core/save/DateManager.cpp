#include "core/save/DateManager.h"

#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/data/DateTime.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"

REGISTER_COMPONENT(DateManager) {}

double DateManager::GetRemainTimeSpan(const DateTime& dateTime) {
    int64_t ticks = dateTime.Ticks() - Service<Dates>().Now().Ticks();
    return static_cast<double>(ticks) / DateTime::TicksPerSecond;
}

void DateManager::OnCreate() { StartRoutine(WatchDays()); }

// By the clock on the wall: a telephone stops the game whenever it is put away, and may not end it for weeks.
Routine DateManager::WatchDays() {
    while (true) {
        const int today = Service<Dates>().Now().DayNumber();
        while (Service<Dates>().Now().DayNumber() == today)
            co_await RealSeconds(1);   // it may be set back, too
        GameSaveDataManager& saves = GameSaveDataManager::Instance();
        if (HasCurrentPlot()) saves.CheckAndUpdateDailyInfo();
        OnNextDayDelayEvent();
    }
}
