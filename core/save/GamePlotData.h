#pragma once

#include "battle/ChallengeMatchData.h"
#include "core/save/BossCompleteSaveData.h"
#include "engine/Event.h"
#include "engine/data/OrderedMap.h"
#include "social/FansData.h"

#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

enum class FansDirection;
enum class SkillChipType;

// What the game remembers of one playthrough: the story, what is unlocked, the counters of the day. The
// names of the data are those in the save file, which other builds read too.
class GamePlotData {
public:
    static constexpr int PLOTS_PER_CHAPTER = 10;
    static constexpr int AFTER_TUTORIAL = 10;   // the story's index from then on
    static constexpr int DAILY_CHALLENGE_COUNT_MAX = 3;
    static constexpr int DAILY_DOLLMACHINE_COUNT_MAX = 3;
    static constexpr int MICROBLOG_BEAT_BOSS10_1_ID = 22;
    static constexpr int MICROBLOG_BEAT_BOSS10_2_ID = 23;
    static constexpr int MICROBLOG_BEAT_BOSS12_1_ID = 24;
    static constexpr int MICROBLOG_BEAT_BOSS12_2_ID = 25;
    static constexpr int MICROBLOG_NEW_SWORD_ID = 26;
    static constexpr int MICROBLOG_NEW_SKIN_ID = 27;
    static constexpr int MICROBLOG_SCREAM_CHICKEN_ID = 30;

    int GameDifficulty = 0;             // 1 is hard
    int GameStoryRound = 1;             // how often the story has been played through, this time included
    std::vector<int> unlockedDataIds;   // of the archive
    OrderedMap<int, bool> newUnlockedDataIdDict;
    FansData fansData;
    OrderedMap<std::string, std::string> extraVariablesDic;   // see GameSaveDataManager::SetExtraVariable

    // --- Battles
    std::vector<int> oldBattleList;   // seen in the list of battles
    std::vector<int> passedBattleChallengeIDList;
    std::vector<BossCompleteSaveData> FreeChallengeDatas;
    OrderedMap<int, SkillChipType> skillChipDic{
        {0, {}}, {1, {}}, {2, {}}};   // by slot, at first without a chip
    std::vector<SkillChipType> unlockedSkillChips;
    std::vector<int> openingAnimeWatchedBossIDList;
    OrderedMap<int, ChallengeMatchData> challengeMatchDataDic;   // by type
    std::vector<int> hasPassedSidePlotIndexList;

    // --- Skins and fans
    std::vector<int> unlockedSkinColorIDList;
    std::vector<int> unlockedFansIDList;
    OrderedMap<int, bool> newUnlockedFansIdDict;
    OrderedMap<FansDirection, int> fansIdDic;
    int totalLimitedDodgesNumber = 0;

    // --- The social app
    std::vector<int> followingUserIDList;
    std::vector<int> microblogIDList;   // in the order of their time
    bool hasNewBlog = false;
    std::vector<int> commentShouldDisplayedList;
    bool hasUsedScreamingChicken = false;
    bool hasEquipedSkinSuit = false;
    bool hasEquipedSwordSuit = false;
    bool isPerformanceWithGoldRewardInRestroomAvailable = true;

    int commentatorId = 0;
    int commentatorSubId = 0;
    std::vector<int> unlockedCommentatorIDList;

    bool firstTimeOpenFansSystem = true;
    bool firstTimeOpenSwordCastingSystem = true;
    bool firstTimeOpenSkinSystem = true;
    bool firstTimeOpenFreeSwordCastingSystem = true;

    bool isFreestyleSword = false;
    std::optional<std::string> freestyleSwordName;
    bool hasCatEar = false;
    int dumbbellHighScore = 100;
    int barbellHighScore = 100;

    // --- What is counted by the day. Days are counted from 1970 on.
    bool canGetDailyNanoPaintReward = false;
    int lastGetVoucherDay = 0;
    int todayGetVoucherCount = 0;
    std::vector<int> hasGottonSwordPartByWatchingAdBossIdList;
    int lastDay = 0;
    int todayDailyChallengeRemainCount = 0;
    int todayDailyChallengeRemainWatchAdCount = 0;
    bool canCheckInToday = false;
    int checkedInDayCount = 0;
    int dollMachineDailyCount = 0;
    bool hasGetRedeemLevelThreeReward = false;
    std::vector<int> isChallengeWeakenList;
    int dailyChallengeJ3ModelDropGoldCount = 0;

    int timedActivity01ChallengeTimes = 0;
    int timedActivity01Rank = std::numeric_limits<int>::max();
    bool timedActivity01FirstPass = false;
    bool timedActivity01FirstPassRewardReceived = false;

    // How far the story has come, in tens: 0 is before the tutorial battle, 10 behind it. Setting it also
    // brings the posts and followed users that are due.
    int StoryPlotIndex() const { return storyPlotIndex; }
    void SetStoryPlotIndex(int value);
    static constexpr int ChapterOf(int plotIndex) { return plotIndex / PLOTS_PER_CHAPTER; }
    int Chapter() const { return ChapterOf(storyPlotIndex); }
    Event<> OnStoryPlotChanged;   // on every set
    // What is posted and said follows this. The story itself stays at its last battle, which can be fought again.
    int NewsIndex() const { return GameStoryRound > 1 ? 150 : storyPlotIndex; }

    void AutoPostMicroblogAndFollowUser(int plotID);
    void AddMicroblogIDToList(int id);
    bool UnlockCommentator(int id);   // false when it was unlocked already
    void InitUnlockCommentator();     // all that need no code

    using Battles = OrderedMap<int, std::shared_ptr<BossChallengeDataBase>>;
    void ApplyFreeBossChallengeData(const Battles& battles);
    // Made from the battle table when the save has none yet; none when the table doesn't know the battle.
    // Good for as long as no other record is added.
    BossCompleteSaveData* FindBossCompleteData(int challengeId);

private:
    int storyPlotIndex = AFTER_TUTORIAL;
};
