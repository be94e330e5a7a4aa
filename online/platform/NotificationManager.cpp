#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Random.h"
#include "engine/data/Format.h"
#include "engine/services/Dates.h"
#include "engine/services/Notifications.h"
#include "engine/services/Service.h"
#include "frontend/archive/DataSystem.h"

// Reminds the player of the game at noon and in the evening, where the device can. A tap on a reminder of the first
// season brings an entry of the archive.
class NotificationManager : public Component {
public:
    void OnStart() override {
        if (!Service<Notifications>().isAvailable) return;
        Service<Notifications>().AddChannel(CHANNEL_ID, CHANNEL_NAME, CHANNEL_DESC);
        GameSaveDataManager::OnSaveDataLoaded.Add(this,
                                                  &NotificationManager::GameSaveDataManager_OnSaveDataLoaded);
    }

private:
    static constexpr const char* CHANNEL_ID = "channel_1";
    static constexpr const char* CHANNEL_NAME = "Default Channel";
    static constexpr const char* CHANNEL_DESC = "Generic notifications";
    static constexpr int DAILY_FIRST_NOTIFICATION_HOUR = 12, DAILY_SECOND_NOTIFICATION_HOUR = 18;
    static constexpr int REPEAT_INTERVAL_HOURS = 24;

    void GameSaveDataManager_OnSaveDataLoaded(GameSaveData& save);
    static Notification GetNotificationInfo(const GamePlotData& plot);
    static void Schedule(Notification reminder, int hour, int& identifier);

    int noonIdentifier = -1, eveningIdentifier = -1;
};

REGISTER_COMPONENT(NotificationManager) {}

void NotificationManager::GameSaveDataManager_OnSaveDataLoaded(GameSaveData& save) {
    if (Service<Notifications>().LastTapped()) {
        const int entry = save.GamePlotData.StoryPlotIndex() % 10;
        Log::Error("nextBattleIndex ", entry);
        DataSystem::UnlockData(entry, true);
    }
    const Notification reminder = GetNotificationInfo(save.GamePlotData);
    Schedule(reminder, DAILY_SECOND_NOTIFICATION_HOUR, eveningIdentifier);
    Schedule(reminder, DAILY_FIRST_NOTIFICATION_HOUR, noonIdentifier);
}

Notification NotificationManager::GetNotificationInfo(const GamePlotData& plot) {
    auto text = [](const std::string& key) { return L10NManager::GetCurrentL10NContentByKey(key); };
    const bool isRoundOne = plot.GameStoryRound == 1;
    const std::string texts =
        isRoundOne ? "Notification.DuringGameRoundOne." : "Notification.HasGoneThrough.";
    Notification reminder{CHANNEL_ID, text(texts + "Title"), text(texts + "Content"),
                          {},         REPEAT_INTERVAL_HOURS, isRoundOne ? "Unlock" : ""};
    if (isRoundOne) return reminder;
    const auto& bosses = GameConfig::BossInfoDic();
    reminder.text = Format(reminder.text, text((bosses.begin() + Random::Range(0, bosses.Count()))->second));
    return reminder;
}

void NotificationManager::Schedule(Notification reminder, int hour, int& identifier) {
    Notifications& notifications = Service<Notifications>();
    const DateTime now = Service<Dates>().Now();
    reminder.time = now.AddDays(now.Hour() < hour ? 0 : 1).AtHour(hour);
    const bool isScheduled = notifications.StatusOf(identifier) == Notifications::Status::Scheduled;
    Log::Error(isScheduled ? "更新内容 " : "发布新消息 ", reminder.title, ";FireTime ", reminder.time.ToIso(),
               ";RepeatInterval ", reminder.repeatHours);
    if (isScheduled) {
        notifications.Update(identifier, reminder);
    } else {
        identifier = notifications.Schedule(reminder);
    }
}
