#include "core/save/GamePlotData.h"

#include "arena/CommentatorManager.h"
#include "core/config/GameConfig.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/save/Lists.h"
#include "engine/Type.h"
#include "engine/data/Text.h"
#include "engine/runtime/Guard.h"
#include "social/blog/MicroblogConfig.h"

// The order is that of the save file. The story comes last: when it is read and posts what is due, the lists
// before it hold what was posted already.
REGISTER_RECORD(GamePlotData) {
    Field("GameDifficulty", &GamePlotData::GameDifficulty);
    Field("GameStoryRound", &GamePlotData::GameStoryRound);
    Field("unlockedDataIds", &GamePlotData::unlockedDataIds);
    Field("newUnlockedDataIdDict", &GamePlotData::newUnlockedDataIdDict);
    Field("fansData", &GamePlotData::fansData);
    Field("extraVariablesDic", &GamePlotData::extraVariablesDic);
    Field("oldBattleList", &GamePlotData::oldBattleList);
    Field("passedBattleChallengeIDList", &GamePlotData::passedBattleChallengeIDList);
    Field("FreeChallengeDatas", &GamePlotData::FreeChallengeDatas);
    Field("skillChipDic", &GamePlotData::skillChipDic);
    Field("unlockedSkillChips", &GamePlotData::unlockedSkillChips);
    Field("openingAnimeWatchedBossIDList", &GamePlotData::openingAnimeWatchedBossIDList);
    Field("challengeMatchDataDic", &GamePlotData::challengeMatchDataDic);
    Field("hasPassedSidePlotIndexList", &GamePlotData::hasPassedSidePlotIndexList);
    Field("unlockedSkinColorIDList", &GamePlotData::unlockedSkinColorIDList);
    Field("unlockedFansIDList", &GamePlotData::unlockedFansIDList);
    Field("newUnlockedFansIdDict", &GamePlotData::newUnlockedFansIdDict);
    Field("fansIdDic", &GamePlotData::fansIdDic);
    Field("totalLimitedDodgesNumber", &GamePlotData::totalLimitedDodgesNumber);
    Field("followingUserIDList", &GamePlotData::followingUserIDList);
    Field("microblogIDList", &GamePlotData::microblogIDList);
    Field("hasNewBlog", &GamePlotData::hasNewBlog);
    Field("commentShouldDisplayedList", &GamePlotData::commentShouldDisplayedList);
    Field("hasUsedScreamingChicken", &GamePlotData::hasUsedScreamingChicken);
    Field("hasEquipedSkinSuit", &GamePlotData::hasEquipedSkinSuit);
    Field("hasEquipedSwordSuit", &GamePlotData::hasEquipedSwordSuit);
    Field("isPerformanceWithGoldRewardInRestroomAvailable",
          &GamePlotData::isPerformanceWithGoldRewardInRestroomAvailable);
    Field("commentatorId", &GamePlotData::commentatorId);
    Field("commentatorSubId", &GamePlotData::commentatorSubId);
    Field("unlockedCommentatorIDList", &GamePlotData::unlockedCommentatorIDList);
    Field("firstTimeOpenFansSystem", &GamePlotData::firstTimeOpenFansSystem);
    Field("firstTimeOpenSwordCastingSystem", &GamePlotData::firstTimeOpenSwordCastingSystem);
    Field("firstTimeOpenSkinSystem", &GamePlotData::firstTimeOpenSkinSystem);
    Field("firstTimeOpenFreeSwordCastingSystem", &GamePlotData::firstTimeOpenFreeSwordCastingSystem);
    Field("isFreestyleSword", &GamePlotData::isFreestyleSword);
    Field("freestyleSwordName", &GamePlotData::freestyleSwordName);
    Field("hasCatEar", &GamePlotData::hasCatEar);
    Field("dumbbellHighScore", &GamePlotData::dumbbellHighScore);
    Field("barbellHighScore", &GamePlotData::barbellHighScore);
    Field("canGetDailyNanoPaintReward", &GamePlotData::canGetDailyNanoPaintReward);
    Field("lastGetVoucherDay", &GamePlotData::lastGetVoucherDay);
    Field("todayGetVoucherCount", &GamePlotData::todayGetVoucherCount);
    Field("hasGottonSwordPartByWatchingAdBossIdList",
          &GamePlotData::hasGottonSwordPartByWatchingAdBossIdList);
    Field("lastDay", &GamePlotData::lastDay);
    Field("todayDailyChallengeRemainCount", &GamePlotData::todayDailyChallengeRemainCount);
    Field("todayDailyChallengeRemainWatchAdCount", &GamePlotData::todayDailyChallengeRemainWatchAdCount);
    Field("canCheckInToday", &GamePlotData::canCheckInToday);
    Field("checkedInDayCount", &GamePlotData::checkedInDayCount);
    Field("dollMachineDailyCount", &GamePlotData::dollMachineDailyCount);
    Field("hasGetRedeemLevelThreeReward", &GamePlotData::hasGetRedeemLevelThreeReward);
    Field("isChallengeWeakenList", &GamePlotData::isChallengeWeakenList);
    Field("dailyChallengeJ3ModelDropGoldCount", &GamePlotData::dailyChallengeJ3ModelDropGoldCount);
    Field("timedActivity01ChallengeTimes", &GamePlotData::timedActivity01ChallengeTimes);
    Field("timedActivity01Rank", &GamePlotData::timedActivity01Rank);
    Field("timedActivity01FirstPass", &GamePlotData::timedActivity01FirstPass);
    Field("timedActivity01FirstPassRewardReceived", &GamePlotData::timedActivity01FirstPassRewardReceived);
    Property("StoryPlotIndex", &GamePlotData::StoryPlotIndex, &GamePlotData::SetStoryPlotIndex);
}

void GamePlotData::SetStoryPlotIndex(int value) {
    storyPlotIndex = value;
    OnStoryPlotChanged();
    // A mistake in a table of the social app must not stop the story, or the reading of a save.
    Guard::Run("what the story posts", [&] { AutoPostMicroblogAndFollowUser(NewsIndex()); });
}

void GamePlotData::AutoPostMicroblogAndFollowUser(int plotID) {
    auto isDue = [plotID](int plot) { return plot != 0 && plot <= plotID; };
    for (auto& [id, post] : MicroblogConfig::microblogConfigDict()) {
        if (isDue(post.postPlotId) && !Contains(microblogIDList, id)) AddMicroblogIDToList(id);
    }
    for (auto& [id, user] : FollowingUserConfig::followingUserConfigDict()) {
        if (isDue(user.followPlotId)) AddOnce(followingUserIDList, id);
    }
}

static std::string PostTimeOf(int id) {
    const MicroblogConfig* post = MicroblogConfig::microblogConfigDict().Find(id);
    return post ? post->postTime : std::string();
}

// Posts are ordered by the number that their time holds from its ninth character on.
static int PostNumber(const std::string& postTime) {
    std::u32string characters = Text::Characters(postTime);
    int number = 0;
    if (characters.size() > 8) Text::Read(Text::FromCharacters(characters.substr(8)), number);
    return number;
}

void GamePlotData::AddMicroblogIDToList(int id) {
    hasNewBlog = true;
    std::string time = PostTimeOf(id);
    if (time.empty()) {
        microblogIDList.push_back(id);
        return;
    }
    int number = PostNumber(time);
    auto place = microblogIDList.end();
    for (auto at = place; at != microblogIDList.begin(); place = at) {
        // Posts without a time belong to the one before them.
        std::string listedTime;
        while (listedTime.empty() && at != microblogIDList.begin()) listedTime = PostTimeOf(*--at);
        if (PostNumber(listedTime) <= number) break;
    }
    microblogIDList.insert(place, id);
}

bool GamePlotData::UnlockCommentator(int id) { return AddOnce(unlockedCommentatorIDList, id); }

void GamePlotData::InitUnlockCommentator() {
    for (int id : CommentatorManager::GetAllCommentatorsId()) {
        if (CommentatorManager::GetCommentatorInfoById(id).unlockCode.empty()) UnlockCommentator(id);
    }
}

void GamePlotData::ApplyFreeBossChallengeData(const Battles& battles) {
    FreeChallengeDatas.clear();
    for (auto& [id, battle] : battles) FreeChallengeDatas.emplace_back(battle.get());
}

BossCompleteSaveData* GamePlotData::FindBossCompleteData(int challengeId) {
    for (BossCompleteSaveData& data : FreeChallengeDatas) {
        if (data.ChallengeId == challengeId) return &data;
    }
    const std::shared_ptr<BossChallengeDataBase>* battle = GameConfig::BattleInfoDataDic().Find(challengeId);
    return battle ? &FreeChallengeDatas.emplace_back(battle->get()) : nullptr;
}
