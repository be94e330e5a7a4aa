#include "tests/core/save/SaveTest.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/save/BattleSceneEventHandler.h"
#include "core/save/BattleTempResourceManager.h"
#include "social/KorvaleSystem.h"

namespace {

using BattleType = BossChallengeDataBase::BattleType;

class BattleResultsTest : public SaveTest {
public:
    BattleResultsTest() {
        Saves().CreateNewSaveData(0);
        BattleManager::instance = MakeObject<BattleManager>("BattleManager");
        MakeObject<BattleSceneEventHandler>("Events");
        Frames(1);
    }

    // Of the first battle of the kind in the table.
    static BossCompleteSaveData& BestOf(BattleType type) {
        for (auto& [id, battle] : GameConfig::BattleInfoDataDic()) {
            if (battle->challengeBattleType != type) continue;
            BattleManager::battleType = type;
            BattleManager::currentChallengeId = id;
            return *Plot().FindBossCompleteData(id);
        }
        throw std::runtime_error("the table has no such battle");
    }
    static void End(bool isWin, float seconds, int bosses = 0) {
        BattleManager::battleRecordTime = seconds;
        BattleManager::TempResourceManager().bossKilledCount = bosses;
        BattleManager::OnBattleEnded(isWin);
    }
};

}   // namespace

TEST_F(BattleResultsTest, TheStoryFollowsAndTheBestResultStays) {
    BossCompleteSaveData& best = BestOf(BattleType::Normal);
    BattleManager::nextWinPlotID = 20;
    BattleManager::nextLosePlotID = 15;
    End(false, 50);
    EXPECT_EQ(Plot().StoryPlotIndex(), 15);
    EXPECT_EQ(best.CompleteScore, -3) << "a lost battle has no result";
    Plot().isPerformanceWithGoldRewardInRestroomAvailable = false;
    BattleManager::instance->isBoss13StageOne = true;
    End(true, 10);
    EXPECT_EQ(Statistics().BossKilledCount(), 0) << "half-time";
    BattleManager::instance->isBoss13StageOne = false;

    struct Case {
        float seconds;
        bool easy;
        int expectedScore, expectedMs;
    };
    // Nobody fights here, so that only the time counts.
    for (const Case& c :
         {Case{200, false, 2, 200000}, Case{170, false, 3, 170000}, Case{230, false, 3, 170000},
          Case{60, true, 3, 170000}, Case{80, false, 5, 80000}}) {
        BattleManager::SetCheatMode(c.easy);
        End(true, c.seconds);
        EXPECT_EQ(best.CompleteScore, c.expectedScore);
        EXPECT_EQ(best.CompleteTimeMs, c.expectedMs);
    }
    EXPECT_EQ(Plot().StoryPlotIndex(), 20);
    EXPECT_EQ(Statistics().BossKilledCount(), 5);
    EXPECT_TRUE(Plot().isPerformanceWithGoldRewardInRestroomAvailable);
}

TEST_F(BattleResultsTest, InABossRushMoreBossesCountMoreThanTime) {
    BossCompleteSaveData& best = BestOf(BattleType::BossRush);
    struct Case {
        int bosses;
        float seconds;
        int expectedBosses, expectedMs;
    };
    for (const Case& c : {Case{1, 100, 1, 100000}, Case{2, 250, 2, 250000}, Case{1, 50, 2, 250000},
                          Case{2, 300, 2, 250000}, Case{2, 200, 2, 200000}}) {
        End(true, c.seconds, c.bosses);
        EXPECT_EQ(best.bossKilledCount, c.expectedBosses);
        EXPECT_EQ(best.CompleteTimeMs, c.expectedMs);
    }
}

TEST_F(BattleResultsTest, GoldAndFansStopAtTheLargestNumber) {
    constexpr int Most = std::numeric_limits<int>::max();
    BackpackData::Instance().SetGold(Most - 1);
    KorvaleSystem::SetFansCount(Most - 1);
    BattleTempResourceManager gains;
    gains.lastGetBasicGold = 4000;
    gains.lastGetBasicFansCount = 2'500'000;
    gains.ApplyTempResourceToSaveData();
    EXPECT_EQ(GameSaveDataManager::GetGold(), Most);
    EXPECT_EQ(GameSaveDataManager::GetFansCount(), Most);
}

TEST_F(BattleResultsTest, GainsAreBookedWhenThePlayerHasSeenThem) {
    BattleTempResourceManager gains;
    std::vector<std::pair<int, int>> changes;
    gains.OnPickedGoldChanged.Add([&](int change, int total) { changes.emplace_back(change, total); });
    gains.AddTempPickedGold(5);
    gains.AddTempPickedGold(7);
    gains.AddTempItem({5004});
    gains.lastGetBasicGold = 100;
    gains.lastGetBasicFansCount = 7;
    gains.tempLimitedDodgeCount = 4;
    Saves().SetExtraVariable("HaveFansClub", true);
    int gold = GameSaveDataManager::GetGold();
    gains.ApplyTempResourceToSaveData();
    EXPECT_EQ(GameSaveDataManager::GetGold(), gold + 112);
    EXPECT_EQ(Statistics().GoldCount(), gold + 112);
    EXPECT_EQ(GameSaveDataManager::GetFansCount(), 10) << "a fan club brings half as many again";
    EXPECT_TRUE(GameSaveDataManager::HasItem(5004));
    EXPECT_EQ(Plot().totalLimitedDodgesNumber, 4);

    gains.shouldPostBeatBoss10Microblog = true;
    gains.ClearData(true);
    EXPECT_EQ(gains.TempPickedGold(), 12);
    EXPECT_TRUE(gains.shouldPostBeatBoss10Microblog);
    EXPECT_EQ(gains.lastGetBasicGold, 0);
    gains.ClearData(false);
    EXPECT_TRUE(gains.TempItemInfos().empty());
    EXPECT_FALSE(gains.shouldPostBeatBoss10Microblog) << "another save would be offered the post";
    EXPECT_EQ(changes, (std::vector<std::pair<int, int>>{{5, 5}, {7, 12}, {-12, 0}}));
}
