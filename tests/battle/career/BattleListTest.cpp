#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "engine/services/CloudDatabase.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Toggle.h"
#include "frontend/battles/BattleInfoItem.h"
#include "frontend/battles/BattleInfoListPanel.h"
#include "frontend/battles/BattleLaunch.h"
#include "frontend/battles/ChooseBattlePanel.h"
#include "online/RankingPanel.h"
#include "online/TcbUtil.h"
#include "tests/battle/career/CareerTest.h"

#include <set>

namespace {

class BattleListTest : public CareerTest {
public:
    static const BossChallengeDataBase& Row(int id) { return **GameConfig::BattleInfoDataDic().Find(id); }
};

}   // namespace

TEST_F(BattleListTest, ABattleOpensWithTheStoryAndTheShows) {
    using enum BattleInfoItem::DisplayStatus;
    const struct {
        int battle, story, shows;
        BattleInfoItem::DisplayStatus status;
    } cases[] = {{4, 39, 3, LockedHide},
                 {4, 42, 3, RequireUnlockedByCharge},
                 {4, 45, 3, UnlockedInfo},
                 {4, 45, 2, RequireUnlockByPerformanceMatch},
                 {14, 145, 0, UnlockedInfo},
                 {14, 141, 0, RequireUnlockedByCharge},
                 {202, 29, 1, LockedHide},
                 {202, 30, 1, UnlockedInfo},
                 {202, 30, 2, CompletedPerformanceHide},
                 {101, 19, 0, LockedHide},
                 {101, 20, 0, UnlockedInfo}};
    for (const auto& one : cases) {
        EXPECT_EQ(BattleInfoItem::StatusOf(Row(one.battle), one.story, one.shows), one.status)
            << one.battle << " at " << one.story;
    }
}

TEST_F(BattleListTest, OnlyTheBossOfTheChapterLeadsOn) {
    using enum BattleManager::BattleType;
    const struct {
        int battle, story, afterWin;
        BattleManager::BattleType type;
    } cases[] = {{3, 35, 40, Normal},      {3, 41, 41, Challenge},   {14, 145, 145, Normal},
                 {100, 15, 15, Challenge}, {102, 35, 35, Challenge}, {202, 35, 35, Normal}};
    for (const auto& one : cases) {
        Plot().SetStoryPlotIndex(one.story);
        BattleLaunch::Choose(Row(403));   // nothing of it may stay
        BattleLaunch::Choose(Row(one.battle));
        EXPECT_EQ(BattleManager::nextWinPlotID, one.afterWin) << one.battle;
        EXPECT_EQ(BattleManager::nextLosePlotID, one.story) << one.battle;
        EXPECT_EQ(BattleManager::battleType, one.type) << one.battle;
        EXPECT_TRUE(BattleManager::nextChallengeIDList.empty());
    }
}

TEST_F(BattleListTest, LentFansAndAnEasierTryAreForOneBattle) {
    BattleLaunch::Choose(Row(301));
    EXPECT_EQ(BattleManager::fansIdList, (std::vector{31, 31, 1, 8}));
    BattleLaunch::Choose(Row(3));
    EXPECT_TRUE(BattleManager::fansIdList.empty());
    BattleManager::isWeaken = true;
    BattleLaunch::Repeat(3);
    EXPECT_FALSE(BattleManager::isWeaken);
}

TEST_F(BattleListTest, EveryRushDrawsOneBossForEachStageAndNoneTwice) {
    for (const auto& [id, battle] : GameConfig::BattleInfoDataDic()) {
        for (int draw = 0; battle->challengeBattleType == BattleManager::BattleType::BossRush && draw < 10;
             ++draw) {
            BattleLaunch::Choose(*battle);
            const std::vector<int>& stages = BattleManager::nextChallengeIDList;
            EXPECT_EQ(std::set(stages.begin(), stages.end()).size(), BattleManager::nextBossLevelList.size())
                << id;
        }
    }
}

TEST_F(BattleListTest, TheLiftLeadsIntoTheChosenBattleByButtonsAlone) {
    EnterRoom(65);
    Use(Thing("Lift"));
    Run(0.4f);
    Ref<ChooseBattlePanel> panel = UIManager::Instance()->GetUIForm<ChooseBattlePanel>();
    PressKey("Return");
    EXPECT_TRUE(panel->IsShow()) << "whoever calls the lift with two presses has chosen nothing yet";
    for (int i = 0; i < 2; ++i) PressKey("E");
    Frames(2);
    EXPECT_TRUE(panel->toggles[1]->IsOn()) << "boss rushes wait for the second round";
    EXPECT_FALSE(panel->toggles[0]->IsOn() || panel->toggles[2]->IsOn());
    EXPECT_EQ(panel->currentSelectedPanel->CurrentSelectedItem->ChallengeData().challengeId, 101);
    PressKey("Down");
    EXPECT_EQ(panel->currentSelectedPanel->CurrentSelectedItem->ChallengeData().challengeId, 102);
    Run(0.3f);
    PressKey("Up");
    PressKey("Return");
    Run(2);
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
    EXPECT_GT(PlayerUnit::Current()->Position().y, 3);
    ASSERT_TRUE(
        RunUntil([] { return BattleManager::instance && BattleManager::instance->CurrentBossIndex() == 1; }));
    EXPECT_EQ(BattleManager::currentChallengeId, 101);
}

TEST_F(BattleListTest, KeysLeadIntoTheBoardOfABattleAndBack) {
    EnterRoom(65);
    Routines::Start([]() -> Routine {
        const Value times = Value::Map{{"_id", "somebody"}, {"time", 50000}};
        co_await TcbUtil::Cloud().Add("leaderboard_101", times);
    }());
    Use(Thing("Lift"));
    Run(0.4f);
    Ref<ChooseBattlePanel> panel = UIManager::Instance()->GetUIForm<ChooseBattlePanel>();
    for (const char* key : {"E", "Y"}) {
        PressKey(key);
        Run(0.5f);
    }
    for (const char* key : {"Right", "Up", "Down"}) {
        PressKey(key);
        EXPECT_TRUE(UI::Selected()->IsBelow(panel->m_RankingPanel->object)) << key;
    }
    PressKey("Left");
    EXPECT_TRUE(panel->currentSelectedPanel->CurrentSelectedItem->toggle->IsSelected());
    EXPECT_TRUE(panel->m_RankingPanel->IsShow());
}
