#include "core/save/DateManager.h"

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"

#include <utility>

REGISTER_COMPONENT(DateManager) {}

void DateManager::OnCreate() { StartRoutine(WatchDays()); }

// By the calendar: a telephone stops the game whenever it is put away, and may not end it for weeks.
Routine DateManager::WatchDays() {
    for (int day = Service<Dates>().Now().DayNumber();;) {
        co_await RealSeconds(1);
        const int today = Service<Dates>().Now().DayNumber();
        if (std::exchange(day, today) == today) continue;
        GameSaveDataManager& saves = GameSaveDataManager::Instance();
        if (saves.currentGameSaveData) saves.CheckAndUpdateDailyInfo();
        OnNextDayDelayEvent();
    }
}
