#include "battle/BattleManager.h"
#include "battle/matches/ChallengeMatchPanel.h"
#include "battle/matches/menu/ChallengeMatchProgressSlider.h"
#include "battle/matches/menu/ChallengeMatchTypeItem.h"
#include "battle/matches/menu/ChallengeMatchTypeSelector.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/text/Label.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "tests/battle/career/CareerTest.h"
#include "ui/hud/HudHintManager.h"

namespace {

class ChallengeMatchTest : public CareerTest {
public:
    static Ref<ChallengeMatchPanel> OpenMenu(int type) {
        EnterRoom(35);
        // The result, and whatever it has brought.
        auto isFree = [] {
            if (!UIManager::CurrentFocusPanel()) return PlayerInputManager::PlayerActionEnabled();
            PressKey(BattleResultRewardDetailPanel::needShow ? "Return" : "Escape");
            return false;
        };
        EXPECT_TRUE(RunUntil(isFree, 60));
        Run(0.5f);
        Use(Thing("Cup"));
        Run(0.5f);
        Ref<ChallengeMatchPanel> menu = UIManager::Instance()->GetUIForm<ChallengeMatchPanel>();
        menu->typeSelector->typeItems.at(static_cast<size_t>(type - 1))->Get<Toggle>()->SetOn(true);
        return menu;
    }
    static void Fight(Ref<ChallengeMatchPanel> menu) {
        menu->startButton->Click();
        ASSERT_TRUE(
            RunUntil([] { return BattleManager::instance && BattleManager::instance->isStarted; }, 30));
        Run(3);
    }
};

class EverySeries : public ChallengeMatchTest, public testing::WithParamInterface<int> {};

}   // namespace

TEST_P(EverySeries, IsWonInOrderAndPaysOnce) {
    Plot().fansData.totalCount = 50'000'000;
    Ref<ChallengeMatchPanel> menu = OpenMenu(GetParam());
    const ChallengeMatchConfigInfo series = menu->typeSelector->currentSelectedTypeToggle()->ConfigInfo();
    for (const ChallengeSubMatchConfigInfo& match : series.subMatches) {
        ASSERT_EQ(menu->progressSlider->Next()->index, match.index);
        EXPECT_FALSE(menu->getRewardButton->interactable);
        // What a boss rush has left behind must not count here.
        BattleManager::battleType = BattleManager::BattleType::BossRush;
        Fight(menu);
        EXPECT_EQ(BattleManager::instance->IsAnyBossAlive(), match.sceneType == SceneType::ChallengeMatch);
        BattleManager::instance->Win();
        EXPECT_EQ(Plot().StoryPlotIndex(), 35);
        EXPECT_EQ(Statistics().PerformanceMatchCount(), 0) << "the story's own shows are still to come";
        menu = OpenMenu(GetParam());
    }
    EXPECT_FALSE(menu->startButton->interactable);
    int gold = BackpackData::Instance().Gold();
    menu->getRewardButton->Click();
    menu->getRewardButton->Click();
    EXPECT_EQ(BackpackData::Instance().Gold(), gold + series.rewardGold);
    EXPECT_TRUE(BackpackData::Instance().HasItem(series.rewardItemID));
    EXPECT_EQ(menu->progressSlider->Next()->index, 1);
}
INSTANTIATE_TEST_SUITE_P(Challenges, EverySeries, testing::Range(1, 5));

TEST_F(ChallengeMatchTest, AMarkerLeadsToTheCupUntilAMatchOfItIsWon) {
    auto isMarked = [] {
        EnterRoom(35);
        const HudHintManager& markers = *HudHintManager::instance;
        return markers.matchHudHint()->Target() == markers.m_PerformanceMatchTransform;
    };
    Plot().fansData.totalCount = 1000;
    Statistics().SetPerformanceMatchCount(2);
    EXPECT_TRUE(isMarked());
    Fight(OpenMenu(1));
    BattleManager::instance->Win();
    OpenMenu(1);
    EXPECT_FALSE(isMarked());
}

TEST_F(ChallengeMatchTest, ASeriesOpensWithItsFansAndALossMarksNothing) {
    Plot().fansData.totalCount = 999;
    EXPECT_FALSE(OpenMenu(1)->startButton->interactable);
    Plot().fansData.totalCount = 1000;
    Fight(OpenMenu(1));
    BattleManager::instance->Lose();
    EXPECT_EQ(OpenMenu(1)->progressSlider->progressLabel->Text(), "0/3");
}
