#include "core/save/DateManager.h"

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/util/CommonUtil.h"
#include "engine/data/DateTime.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"

#include <cmath>

REGISTER_COMPONENT(DateManager) {}

double DateManager::GetRemainTimeSpan(const DateTime& dateTime) {
    int64_t ticks = dateTime.Ticks() - Service<Dates>().Now().Ticks();
    return static_cast<double>(ticks) / DateTime::TicksPerSecond;
}

void DateManager::OnCreate() {
    // Game time: it stands still while the game is paused.
    double delay = std::trunc(GetRemainTimeSpan(Service<Dates>().Now().AddDays(1)));
    StartRoutine(CommonUtil::DelayDoAction(static_cast<float>(delay), [] {
        GameSaveDataManager& saves = GameSaveDataManager::Instance();
        if (saves.currentGameSaveData) saves.CheckAndUpdateDailyInfo();
        OnNextDayDelayEvent();
    }));
}
