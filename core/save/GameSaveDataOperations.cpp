// What the menus, modes and stories do with the document of the slot.
#include "core/config/L10NManager.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/Lists.h"
#include "core/util/CommonUtil.h"
#include "engine/data/Format.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"
#include "swordcasting/BackpackData.h"

#include <algorithm>

// What scripts reach through savedata.instance.
REGISTER_RECORD(GameSaveDataManager) {
    using Self = GameSaveDataManager;
    // Hands out the reference as it stands at the call. Use points it to another document with a
    // new or loaded save, so a script should ask again after that.
    Property("currentGameSaveData", [](Self& saves) { return saves.currentGameSaveData; });
    Operation("CreateNewSaveData", &Self::CreateNewSaveData);
    Operation("LoadData", &Self::LoadData);
    // A pointer to a member function doesn't carry default arguments, so the header's isNewSave =
    // false is not part of what is registered here.
    Operation("SaveData", &Self::SaveData);
    Operation("AutoGenerateTempSaveData", &Self::AutoGenerateTempSaveData);
    Operation("CheckAndUpdateDailyInfo", &Self::CheckAndUpdateDailyInfo);
    Operation("CheckDailyNanoPaintRewardAvailable", &Self::CheckDailyNanoPaintRewardAvailable);
    Operation("UpdateDailyNanoPaintReward", &Self::UpdateDailyNanoPaintReward);
    Operation("CheckGetDailyVoucherAvailable", &Self::CheckGetDailyVoucherAvailable);
    Operation("UpdateGetDailyVoucher", &Self::UpdateGetDailyVoucher);
    Operation("TodayCheckInAvailable", &Self::TodayCheckInAvailable);
    Operation("UpdateCheckInDay", &Self::UpdateCheckInDay);
    Operation("UpdateTodayRemainDailyChallengeCount", &Self::UpdateTodayRemainDailyChallengeCount);
    Operation("UpdateTodayRemainDailyChallengeWatchAdCount",
              &Self::UpdateTodayRemainDailyChallengeWatchAdCount);
    Operation("IsDailyChallengeTicketGetByWatchingAd", &Self::IsDailyChallengeTicketGetByWatchingAd);
    Operation("CheckAndUpdateDailyChallengeDropGoldCount", &Self::CheckAndUpdateDailyChallengeDropGoldCount);
    Operation("GetDailyDollMachineCount", &Self::GetDailyDollMachineCount);
    Operation("UseDailyDollMachineChance", &Self::UseDailyDollMachineChance);
    Operation("GetDailyDollRemainCountString", &Self::GetDailyDollRemainCountString);
    Operation("UnlockSkinColor", &Self::UnlockSkinColor);
    Operation("CheckSkinColorHasUnlocked", &Self::CheckSkinColorHasUnlocked);
    Operation("CheckCanGetFreeSwordPartByWatchingAd", &Self::CheckCanGetFreeSwordPartByWatchingAd);
    Operation("SetCanGetFreeSwordPartByWatchingAd", &Self::SetCanGetFreeSwordPartByWatchingAd);
    Operation("ChallengeWeaken", &Self::ChallengeWeaken);
    Operation("ChallengeWeakResumeToNormal", &Self::ChallengeWeakResumeToNormal);
    Operation("IsChallengeWeaken", &Self::IsChallengeWeaken);
    Operation("UnlockAllFans", &Self::UnlockAllFans);
}

// The cast drops the part of the day that has passed, so two moments of one day give the same
// number and days can be compared as integers.
static int Today() {
    return std::chrono::duration_cast<std::chrono::days>(CommonUtil::GetNowTimeSpan()).count();
}

// Everything below that changes or reads the plot comes through here and so needs a document.
// FindExtraVariable tests for one first.
GamePlotData& GameSaveDataManager::Plot() { return currentGameSaveData->GamePlotData; }

// --- What each day brings

// False when the day had its gifts before: the clock may have been set forward and back.
static bool TakeGiftsOf(int day) {
    constexpr const char* Name = "DaysWithGifts";   // the last ones, each between spaces
    constexpr size_t Longest = 400;
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    std::string days = saves.GetExtraVariable<std::string>(Name);
    // The space behind the number, and the one put before it in the search, make only whole
    // numbers match: 2000 is not found in " 20001 ".
    const std::string number = std::to_string(day) + " ";
    if (days.find(" " + number) != std::string::npos) return false;
    days = (days.empty() ? " " : days) + number;
    // Drops the oldest day up to, but not including, the second space, so the text still begins
    // with one. With five-digit days each takes 6 characters: 67 days make 403, one is dropped,
    // and 66 remain in 397.
    if (days.size() > Longest) days.erase(0, days.find(' ', 1));
    saves.SetExtraVariable(Name, days);
    return true;
}

// A clock that was set back brings nothing, but the next day does.
void GameSaveDataManager::CheckAndUpdateDailyInfo() {
    GamePlotData& plot = Plot();
    const int today = Today();
    // Brings days that lie in the future back to today. If the clock goes from day 20005 to 20000,
    // lastDay becomes 20000 and the next line returns without gifts; on day 20001 lastDay is
    // smaller again, and TakeGiftsOf decides whether that day had its gifts already.
    for (int* day : {&plot.lastDay, &plot.lastGetVoucherDay}) *day = std::min(*day, today);
    if (plot.lastDay == today) return;
    plot.lastDay = today;
    if (!TakeGiftsOf(today)) {
        // Without this the voucher day could lie before today, and UpdateGetDailyVoucher would
        // start a new count for a day that may have used up its five.
        plot.lastGetVoucherDay = today;   // the count of that day goes on
        return;
    }
    plot.dollMachineDailyCount = GamePlotData::DAILY_DOLLMACHINE_COUNT_MAX;
    plot.canCheckInToday = true;
    plot.todayDailyChallengeRemainCount = GamePlotData::DAILY_CHALLENGE_COUNT_MAX;
    // These are the tries that adverts can add to the ones above, so a day allows up to 3 + 3 = 6.
    plot.todayDailyChallengeRemainWatchAdCount = GamePlotData::DAILY_CHALLENGE_COUNT_MAX;
    plot.canGetDailyNanoPaintReward = true;
    plot.dailyChallengeJ3ModelDropGoldCount = 0;
}

bool GameSaveDataManager::CurrentDayAndTargetDayComparation(int targetDay) { return targetDay < Today(); }
void GameSaveDataManager::UpdateTargetDayWithCurrentDay(int& targetDay) { targetDay = Today(); }

bool GameSaveDataManager::CheckDailyNanoPaintRewardAvailable() { return Plot().canGetDailyNanoPaintReward; }
void GameSaveDataManager::UpdateDailyNanoPaintReward() { Plot().canGetDailyNanoPaintReward = false; }

static constexpr int MostVouchersADay = 5;

// Once the day is over the stored count no longer matters: it still belongs to the old day, and is
// only replaced when UpdateGetDailyVoucher takes the next voucher.
bool GameSaveDataManager::CheckGetDailyVoucherAvailable() {
    return CurrentDayAndTargetDayComparation(Plot().lastGetVoucherDay) ||
           Plot().todayGetVoucherCount < MostVouchersADay;
}

void GameSaveDataManager::UpdateGetDailyVoucher() {
    GamePlotData& plot = Plot();
    if (CurrentDayAndTargetDayComparation(plot.lastGetVoucherDay)) {
        plot.lastGetVoucherDay = Today();
        // Starts at 1 and not 0, as the voucher being taken now is the first of the day.
        plot.todayGetVoucherCount = 1;
    } else if (plot.todayGetVoucherCount < MostVouchersADay) {
        ++plot.todayGetVoucherCount;
    }
}

bool GameSaveDataManager::TodayCheckInAvailable() {
    // Counts check-ins and not calendar days, so a missed day loses nothing. With 7 behind the
    // player the eighth is still offered; with 8 it is over for good.
    constexpr int days = 8;   // that bring something
    return Plot().checkedInDayCount < days && Plot().canCheckInToday;
}

// Doesn't test anything itself, so TodayCheckInAvailable has to be asked first.
void GameSaveDataManager::UpdateCheckInDay() {
    Plot().canCheckInToday = false;
    ++Plot().checkedInDayCount;
}

std::pair<int, int> GameSaveDataManager::GetTodayRemainDailyChallengeCount() {
    return {Plot().todayDailyChallengeRemainCount, Plot().todayDailyChallengeRemainWatchAdCount};
}

void GameSaveDataManager::UpdateTodayRemainDailyChallengeCount() {
    int& count = Plot().todayDailyChallengeRemainCount;
    // Stays at 0 when no try is left.
    if (count > 0) --count;
}

void GameSaveDataManager::UpdateTodayRemainDailyChallengeWatchAdCount() {
    GamePlotData& plot = Plot();
    if (plot.todayDailyChallengeRemainWatchAdCount <= 0) return;
    // Moves one try from the adverts to the player: from 3 tries and 3 adverts to 4 and 2. Once
    // the adverts are used up, the line above keeps both counts as they are.
    --plot.todayDailyChallengeRemainWatchAdCount;
    ++plot.todayDailyChallengeRemainCount;
}

// The advert count starts the day at its maximum and only falls, so any other value means that an
// advert has been used. It stays true for the rest of the day, even after the extra try is spent.
bool GameSaveDataManager::IsDailyChallengeTicketGetByWatchingAd() {
    return Plot().todayDailyChallengeRemainWatchAdCount != GamePlotData::DAILY_CHALLENGE_COUNT_MAX;
}

// Asking already counts the drop, so call it once for each one. The hundredth of a day still
// returns true, the next one false.
bool GameSaveDataManager::CheckAndUpdateDailyChallengeDropGoldCount() {
    constexpr int most = 100;
    int& count = Plot().dailyChallengeJ3ModelDropGoldCount;
    if (count >= most) return false;
    ++count;
    return true;
}

int GameSaveDataManager::GetDailyDollMachineCount() { return Plot().dollMachineDailyCount; }
// Takes a chance without looking at how many are left, so GetDailyDollMachineCount has to be asked
// first.
void GameSaveDataManager::UseDailyDollMachineChance() { --Plot().dollMachineDailyCount; }

std::string GameSaveDataManager::GetDailyDollRemainCountString() {
    return Format(
        L10NManager::GetCurrentL10NContentByKey("DailyActivityPanel.Challenge.FansDollMachine.Count.Desc"),
        Plot().dollMachineDailyCount);
}

// --- What is unlocked

void GameSaveDataManager::UnlockSkinColor(int id) { AddOnce(Plot().unlockedSkinColorIDList, id); }
bool GameSaveDataManager::CheckSkinColorHasUnlocked(int skinID) {
    return Contains(Plot().unlockedSkinColorIDList, skinID);
}
bool GameSaveDataManager::CheckCanGetFreeSwordPartByWatchingAd(int bossID) {
    return !Contains(Plot().hasGottonSwordPartByWatchingAdBossIdList, bossID);
}
void GameSaveDataManager::SetCanGetFreeSwordPartByWatchingAd(int bossID) {
    AddOnce(Plot().hasGottonSwordPartByWatchingAdBossIdList, bossID);
}
void GameSaveDataManager::ChallengeWeaken(int challengeId) {
    AddOnce(Plot().isChallengeWeakenList, challengeId);
}
void GameSaveDataManager::ChallengeWeakResumeToNormal(int challengeId) {
    // Removes every entry with this id, and does nothing when there is none.
    std::erase(Plot().isChallengeWeakenList, challengeId);
}
bool GameSaveDataManager::IsChallengeWeaken(int challengeId) {
    return Contains(Plot().isChallengeWeakenList, challengeId);
}

void GameSaveDataManager::UnlockAllFans() {
    GamePlotData& plot = Plot();
    // Emptied first, so that fans unlocked earlier don't appear twice. Ids outside the ranges
    // below are not put back.
    plot.unlockedFansIDList.clear();
    // Both ends are included, which makes 37 + 4 + 20 = 61 fans. The first pair is spelled out
    // because bare braces alone would give the loop no type to deduce.
    for (auto [first, last] : {std::pair{1, 37}, {101, 104}, {201, 220}}) {
        for (int id = first; id <= last; ++id) {
            plot.unlockedFansIDList.push_back(id);
            // Only fans without an entry are marked as new; an entry that is there already keeps
            // its value, also when that is false.
            if (!plot.newUnlockedFansIdDict.Has(id)) plot.newUnlockedFansIdDict[id] = true;
        }
    }
}

// --- Named values

void GameSaveDataManager::StoreExtraVariable(const std::string& name, std::string text) {
    // Replaces an older value of the same name, whatever type it was written from, since only the
    // text is kept.
    Plot().extraVariablesDic[name] = std::move(text);
}

std::string GameSaveDataManager::FindExtraVariable(const std::string& name) {
    // Reading works before a slot is chosen and then finds nothing, which GetExtraVariable turns
    // into 0, false or an empty text. Storing needs a document.
    const std::string* text = currentGameSaveData ? Plot().extraVariablesDic.Find(name) : nullptr;
    return text ? *text : std::string();
}

void GameSaveDataManager::SetVariable(const std::string& name, const Value& value) {
    GameSaveDataManager& manager = Instance();
    // The kind of the script value decides how its text is written. Integers are tested before
    // numbers in general, so that they are written as int, the type GetInt reads back. What is
    // neither a truth value nor a number is stored as text.
    if (value.IsBool()) {
        manager.SetExtraVariable(name, value.AsBool());
    } else if (value.IsInt()) {
        manager.SetExtraVariable(name, value.AsInt());
    } else if (value.IsNumber()) {
        manager.SetExtraVariable(name, value.AsNumber());
    } else {
        manager.SetExtraVariable(name, value.AsText());
    }
}

int GameSaveDataManager::GetGold() { return BackpackData::Instance().Gold(); }
// Needs a document, unlike GetInt and the other readers of named values, because it goes through
// Plot without a test.
int GameSaveDataManager::GetFansCount() { return Instance().Plot().fansData.totalCount; }
bool GameSaveDataManager::HasItem(int id) { return BackpackData::Instance().HasItem(id); }
