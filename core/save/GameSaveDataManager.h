#pragma once

#include "core/save/SaveFile.h"
#include "core/startup/SceneType.h"
#include "core/util/Singletons.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/data/Text.h"

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

class GamePlotData;
struct GameSaveData;

// The three save slots and the document of the one that is being played. What changes the document does so in
// memory; it reaches the disk with the next SaveData.
class GameSaveDataManager : public Common::Singleton<GameSaveDataManager>, public Referable {
public:
    static constexpr int MAX_SAVE_SLOTS = 3;
    static constexpr const char* SAVE_FILE_NAME = "GameSaveData.sav";
    static constexpr const char* SCREENCAPTURE_FOLDER = "ScreenCapture/";
    static constexpr const char* SAVESLOT_CAPTURE_NAME = "save.png";
    static constexpr const char* MICROBLOG_CAPTURE_NAME_PREFIX = "microblog_";

    Ref<GameSaveData> currentGameSaveData;                 // absent before a slot is chosen
    static inline Event<GameSaveData&> OnSaveDataLoaded;   // or newly made

    static int CurrentSaveIndex() { return currentSaveIndex; }   // -1 before a slot is chosen
    static void ResetCurrentSaveIndex() { currentSaveIndex = -1; }

    GameSaveDataManager();
    ~GameSaveDataManager() override;

    // --- Places. Folders end with a slash.
    static std::string GetDataRootPath();
    static std::string GetSaveRootPathWithIndex(int index);
    static std::string GetCurrentSaveRootPath() { return GetSaveRootPathWithIndex(currentSaveIndex); }
    static std::string GetCurrentSaveFileName() { return GetCurrentSaveRootPath() + SAVE_FILE_NAME; }
    // Made when missing.
    static std::string GetSaveCapturePath(int index);
    static std::string GetCurrentSaveCapturePath() { return GetSaveCapturePath(currentSaveIndex); }
    static std::string GetSaveCaptureFile(int index) {
        return GetSaveCapturePath(index) + SAVESLOT_CAPTURE_NAME;
    }
    static std::string GetCurrentSaveCaptureFile() { return GetSaveCaptureFile(currentSaveIndex); }
    static std::string GetCurrentMicroblogCaptureFile(int microblogID);

    // --- Slots
    static bool HasSaveFile();   // in any slot
    // What the slot holds. It is broken if any file without which it can't be continued is.
    static SaveFile::State ReadSlot(int index, std::unique_ptr<GameSaveData>& document);
    // With everything in it, as if at once.
    static void DeleteSlot(int index);

    // Nothing happens when the slot is the current one already.
    void CreateNewSaveData(int saveIndex);
    // An empty slot gets a new save. False when the slot can't be read: then all stays as it was.
    bool LoadData(int saveIndex);
    // The player is told when it can't be written; the old files are still there then.
    void SaveData(bool isNewSave = false);
    // Goes to the scene once all is written; when that fails the player chooses whether to go all the same. Where
    // there is nothing to stay for he may try again instead.
    void SaveAndLeave(SceneType destination, bool mayStay = true);
    // Saves what `change` does to the story of a slot, also when another one is being played by now.
    void ChangeSlot(int index, const std::function<void(GamePlotData&)>& change);
    void AutoGenerateTempSaveData();   // for scenes that are started by themselves
    bool IsTemporary() const { return isTemporary; }

    // --- What each day brings. Days begin at midnight of the local clock.
    void CheckAndUpdateDailyInfo();
    static bool CurrentDayAndTargetDayComparation(int targetDay);   // whether it is over
    static void UpdateTargetDayWithCurrentDay(int& targetDay);

    bool CheckDailyNanoPaintRewardAvailable();
    void UpdateDailyNanoPaintReward();
    bool CheckGetDailyVoucherAvailable();
    void UpdateGetDailyVoucher();
    bool TodayCheckInAvailable();
    void UpdateCheckInDay();
    std::pair<int, int> GetTodayRemainDailyChallengeCount();   // tries, and how many more adverts can bring
    void UpdateTodayRemainDailyChallengeCount();
    void UpdateTodayRemainDailyChallengeWatchAdCount();
    bool IsDailyChallengeTicketGetByWatchingAd();
    bool CheckAndUpdateDailyChallengeDropGoldCount();   // whether one more may drop
    int GetDailyDollMachineCount();
    void UseDailyDollMachineChance();
    std::string GetDailyDollRemainCountString();

    // --- What is unlocked
    void UnlockSkinColor(int id);
    bool CheckSkinColorHasUnlocked(int skinID);
    bool CheckCanGetFreeSwordPartByWatchingAd(int bossID);
    void SetCanGetFreeSwordPartByWatchingAd(int bossID);   // it has been taken
    void ChallengeWeaken(int challengeId);
    void ChallengeWeakResumeToNormal(int challengeId);
    bool IsChallengeWeaken(int challengeId);
    void UnlockAllFans();

    // --- Named values that stories and modes keep in the save: truth values, numbers and texts.
    template <class T>
    void SetExtraVariable(const std::string& variableName, const T& value) {
        if constexpr (std::is_arithmetic_v<T>) {
            StoreExtraVariable(variableName, Text::Write(value));
        } else {
            StoreExtraVariable(variableName, value);
        }
    }
    // 0, false or empty for an unknown name. Throws std::invalid_argument when the text is no such value.
    template <class T>
    T GetExtraVariable(const std::string& variableName) {
        std::string text = FindExtraVariable(variableName);
        if constexpr (std::is_same_v<T, std::string>) {
            return text;
        } else {
            T value{};
            if (!text.empty() && !Text::Read(text, value)) {
                throw std::invalid_argument("the variable " + variableName + " holds '" + text + "'");
            }
            return value;
        }
    }

    // --- The same for scripts
    static int GetInt(const std::string& name) { return Instance().GetExtraVariable<int>(name); }
    static bool GetBool(const std::string& name) { return Instance().GetExtraVariable<bool>(name); }
    static float GetFloat(const std::string& name) { return Instance().GetExtraVariable<float>(name); }
    static std::string GetString(const std::string& name) {
        return Instance().GetExtraVariable<std::string>(name);
    }
    static void SetVariable(const std::string& name, const Value& value);
    static int GetGold();
    static int GetFansCount();
    static bool HasItem(int id);

private:
    void Use(std::unique_ptr<GameSaveData> newDocument);
    void MakeDocument();
    bool BeginSaving(bool isNewSave);   // false when there is nothing to save
    GamePlotData& Plot();               // throws when there is no document
    void StoreExtraVariable(const std::string& name, std::string text);
    std::string FindExtraVariable(const std::string& name);

    std::unique_ptr<GameSaveData> document;
    bool isTemporary = false;
    bool wouldOverwriteGame = false;   // it is temporary, and its slot holds a real one
    static inline int currentSaveIndex = -1;
    static inline const ResetAtStop reset{OnSaveDataLoaded, currentSaveIndex};
};
