#include "frontend/BattleResultRewardDetailPanel.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/save/BattleTempResourceManager.h"
#include "engine/input/Feed.h"
#include "engine/services/CloudDatabase.h"
#include "engine/services/Device.h"
#include "engine/services/RewardedVideos.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/BattleRewardUIItem.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "online/TcbUtil.h"
#include "online/cloud/EnterPlayerNamePanel.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "social/FansGiftButton.h"
#include "swordcasting/ItemRepertory.h"
#include "tests/core/save/SaveTest.h"
#include "ui/framework/UIManager.h"
#include "ui/rewards/GetRewardsPanel.h"
#include "ui/rewards/UnlockFansPanel.h"

namespace {

// Back from a battle against boss 1.
class ResultFormTest : public SaveTest {
public:
    ResultFormTest() {
        Instantiate("GlobalObjects");
        Frames(1);
        Saves().CreateNewSaveData(0);
        Gains().foughtBossID = 1;
    }

    static BattleTempResourceManager& Gains() { return BattleManager::TempResourceManager(); }
    static void Give(int item) {
        BackpackData::Instance().Add(ItemRepertory::GetBackpackItemInfoById(item), 1);
    }
    static void PressAnyKey(Input::Key key = Input::Key::Space) {
        Input::Feed::Press(key);
        Frames(1);
        Input::Feed::Release(key);
        Frames(1);
    }
    static Ref<BattleResultRewardDetailPanel> ShowAll() {
        auto panel = UIManager::Instance()->ShowUIForm<BattleResultRewardDetailPanel>();
        for (int step = 0; step < 5; ++step) PressAnyKey();
        Run(1.1f);
        return panel;
    }
    // The parts that may be had for a video.
    static std::vector<std::string> Offered(const BattleResultRewardDetailPanel& panel) {
        std::vector<std::string> names;
        for (const Ref<BattleRewardUIItem>& card : panel.object->GetAllBelow<BattleRewardUIItem>()) {
            if (card->m_UnlockButton->object->IsActive()) names.push_back(card->m_NameLabel->Text());
        }
        return names;
    }
};

}   // namespace

TEST_F(ResultFormTest, OneMissingPartOfTheSwordIsToBeHadForAVideo) {
    Service<RewardedVideos>().waitWithoutProvider = 1;
    Give(3020);
    Gains().AddTempItem(ItemRepertory::GetBackpackItemInfoById(3021));
    Ref<BattleResultRewardDetailPanel> panel = ShowAll();
    ASSERT_EQ(panel->rewardContent->ChildCount(), 8);
    EXPECT_EQ(panel->swordPartCollectionProgress->Text(), "Sword parts 2/8");
    ASSERT_EQ(Offered(*panel), std::vector<std::string>{"Hammer Left Edge"});

    panel->rewardContent->Child(2)->Get<BattleRewardUIItem>()->m_UnlockButton->Click();
    Run(0.6f);
    UIManager::Instance()->GetUIForm<ConfirmWatchAdPanel>()->confirmButton->Click();
    Run(1.5f);
    EXPECT_TRUE(BackpackData::Instance().HasItem(3022));
    EXPECT_EQ(panel->swordPartCollectionProgress->Text(), "Sword parts 3/8");
    EXPECT_TRUE(Offered(*panel).empty());
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled()) << "the results are still shown";
    EXPECT_FALSE(Saves().CheckCanGetFreeSwordPartByWatchingAd(1));
}

TEST_F(ResultFormTest, WhoeverSteersAndPressesOnEndsAtContinueAndAtNoVideo) {
    auto panel = UIManager::Instance()->ShowUIForm<BattleResultRewardDetailPanel>();
    for (int press = 0; press < 12 && panel->IsShow(); ++press) {
        PressAnyKey(Input::Key::Right);
        Run(0.2f);
        PressAnyKey(Input::Key::Return);
        Run(0.2f);
        ASSERT_FALSE(UIManager::Instance()->IsPanelShow<ConfirmWatchAdPanel>());
    }
    EXPECT_FALSE(panel->IsShow());
}

TEST_F(ResultFormTest, ABossRushHasNoSwordAndNoWait) {
    BattleManager::battleType = BossChallengeDataBase::BattleType::BossRush;
    BattleManager::nextChallengeIDList = {1, 2, 3};
    Gains().bossKilledCount = 2;
    auto panel = UIManager::Instance()->ShowUIForm<BattleResultRewardDetailPanel>();
    for (int step = 0; step < 5; ++step) PressAnyKey();
    EXPECT_TRUE(panel->continueButton->object->IsActive());
    EXPECT_FALSE(panel->rewardContent->IsActiveInHierarchy());
    EXPECT_EQ(panel->scoreLabel->Text(), "2/3");
}

TEST_F(ResultFormTest, EachVictoryBringsAFanAndTheFourthAGiftAtLatest) {
    int gifts = 0;
    for (size_t wins = 1; wins <= 4; ++wins) {
        Ref<BattleResultRewardDetailPanel> panel = ShowAll();
        panel->continueButton->Click();
        Run(1.5f);
        EXPECT_EQ(Plot().unlockedFansIDList.size(), wins);
        EXPECT_TRUE(UIManager::Instance()->IsPanelShow<UnlockFansPanel>());
        EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
        PressAnyKey();
        Run(0.3f);
        EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
        if (TouchControllerManager::instance->m_FansGiftButton->IsActive()) ++gifts;
    }
    EXPECT_GE(gifts, 1);
}

// A phone does so as soon as a video begins.
TEST_F(ResultFormTest, TheyStayWhileTheGameIsInTheBackground) {
    Gains().isMatchLose = true;
    Ref<BattleResultRewardDetailPanel> panel = ShowAll();
    Service<Device>().WentToBackground();
    Run(1);
    EXPECT_TRUE(panel->IsShow());
    panel->continueButton->Click();
    Run(0.5f);
    EXPECT_FALSE(panel->IsShow());
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
}

TEST_F(ResultFormTest, TheTimeIsOnItsBoardBeforeAllIsShown) {
    GameConfig::SetPlayerUUid("me");
    BattleManager::currentChallengeId = 1;
    Gains().uploadToLeaderboardTime = 64000;
    UIManager::Instance()->ShowUIForm<BattleResultRewardDetailPanel>();
    Run(1);
    TcbUtil::OwnEntry own;
    Routines::Start([](TcbUtil::OwnEntry* entry) -> Routine {
        *entry = co_await TcbUtil::GetNormalBattleLeaderboardSelfInfo(1);
    }(&own));
    Run(0.5f);
    ASSERT_TRUE(own.row);
    EXPECT_EQ(own.row->time, 64000);
    GameConfig::SetPlayerUUid("");
}

TEST_F(ResultFormTest, WhoeverHurriesOnDoesNotGetAProposedNameUnseen) {
    Gains().uploadToLeaderboardTime = 64000;
    UIManager::Instance()->ShowUIForm<BattleResultRewardDetailPanel>();
    auto isAsked = [] { return UIManager::Instance()->IsPanelShow<EnterPlayerNamePanel>(); };
    auto pressOn = [] {
        PressAnyKey(Input::Key::Return);
        Run(0.2f);
    };
    for (int press = 0; press < 20 && !isAsked(); ++press) pressOn();
    for (int press = 0; press < 5; ++press) pressOn();
    EXPECT_TRUE(isAsked());
    EXPECT_EQ(GameConfig::PlayerUUid(), "");
    Run(0.5f);
    pressOn();
    EXPECT_FALSE(isAsked());
    EXPECT_NE(GameConfig::PlayerUUid(), "");
    GameConfig::SetPlayerUUid("");
}

TEST_F(ResultFormTest, TheFansGiftIsThereForAVideoAndStays) {
    Service<RewardedVideos>().waitWithoutProvider = 1;
    Input::Feed::Touch(1, {10, 10});   // whose on-screen controls are there
    Input::Feed::LiftFinger(1);
    TouchControllerManager::instance->ShowTouchController(true, true);
    Ref<SceneObject> button = TouchControllerManager::instance->ShowFansGiftButton(true);
    Frames(2);
    button->Get<FansGiftButton>()->StartCountDown();
    int gold = GameSaveDataManager::GetGold();
    button->Get<Button>()->Click();
    Run(0.6f);
    UIManager::Instance()->GetUIForm<ConfirmWatchAdPanel>()->confirmButton->Click();
    Run(1.5f);
    EXPECT_GT(GameSaveDataManager::GetGold(), gold) << "there is some in each";
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<GetRewardsPanel>());
    EXPECT_FALSE(button->IsActive());
    gold = GameSaveDataManager::GetGold();
    RestartGame();
    Saves().LoadData(0);
    EXPECT_EQ(GameSaveDataManager::GetGold(), gold);
}

TEST_F(ResultFormTest, TheDailyBoardGetsTheBestTimeAndTheLook) {
    CloudDatabase& cloud = TcbUtil::Cloud();
    GameConfig::SetPlayerUUid("me");
    BattleManager::isDailyChallengeBattle = true;
    auto read = [&cloud](std::string board, Value* entry) -> Routine {
        CloudReply reply = co_await cloud.Get(board, "me");
        if (!reply.documents.empty()) *entry = reply.documents[0];
    };
    Value entry;
    for (int time : {0, 64000, 65000, 63999, 50000}) {
        Gains().uploadToLeaderboardTime = time;
        bool isOver = time == 50000;   // the challenge in which it was made
        BattleManager::dailyChallengeStartTime = isOver ? 1 : 0;
        BattleResultRewardDetailPanel::CheckAndUploadDailyChallengeInfo(Gains());
        Run(0.5f);
        Routines::Start(read("leaderboard", &entry));
        Run(0.5f);
        EXPECT_EQ(entry["time"].AsInt(), time == 65000 ? 64000 : isOver ? 63999 : time);
    }
    EXPECT_EQ(entry["skinInfo"].AsText(), "[40111,40112,40113,40114,40115]") << "without the drone";
    GameConfig::SetPlayerUUid("");
}
