#include "battle/BattleManager.h"
#include "battle/rest/RestRoomManager.h"
#include "engine/graphics/Camera.h"
#include "engine/services/CloudDatabase.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "online/TcbUtil.h"
#include "online/activities/Activities.h"
#include "online/activities/DailyActivityPanel.h"
#include "social/FansUnlockManager.h"
#include "swordcasting/BackpackData.h"
#include "tests/battle/career/CareerTest.h"
#include "tests/support/ArenaTest.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/rewards/GetRewardsPanel.h"

namespace {

class ActivitiesTest : public CareerTest {
public:
    static Ref<DailyActivityPanel> OpenPage(const char* page, int storyIndex = 45) {
        EnterRoom(storyIndex);
        EXPECT_TRUE(SitThrough());
        Saves().CheckAndUpdateDailyInfo();
        PressKey("V");
        Run(1);
        Ref<DailyActivityPanel> form = UIManager::Instance()->GetUIForm<DailyActivityPanel>();
        form->SwitchPage(page);
        Run(1);
        return form;
    }
    static void Click(Ref<SceneObject> form, const char* path) {
        form->FindPath(path)->Get<Button>()->Click();
        Run(1);
    }
    static void Redeem(Ref<SceneObject> form, const std::string& code, const char* button) {
        form->GetBelow<InputField>()->SetText(code);
        Click(form, button);
    }
};

}   // namespace

TEST_F(ActivitiesTest, ADayBringsOneGift) {
    Ref<DailyActivityPanel> form = OpenPage("SignIn");
    const int kits = BackpackData::Instance().GetItemCount(BackpackData::FIRST_AID_KIT_ID);
    Click(form->object, "Window/CheckInPage/Check In");
    Click(form->object, "Window/CheckInPage/Check In");
    EXPECT_EQ(BackpackData::Instance().GetItemCount(BackpackData::FIRST_AID_KIT_ID), kits + 3);
    EXPECT_EQ(Plot().checkedInDayCount, 1);
}

TEST_F(ActivitiesTest, TheDailyChallengeCostsATryAndLeavesTheStoryAlone) {
    Ref<DailyActivityPanel> form = OpenPage("SignIn");
    Routines::Start([]() -> Routine {
        const Value firstBoss = Value::Map{{"dailyChallengeId", 1}};
        co_await TcbUtil::Cloud().Update(TcbUtil::serverCollection, "server", firstBoss);
    }());
    Run(1);
    form->SwitchPage("DailyActivity");
    Run(1);
    Click(form->object, "Window/DailyChallengePage/Start");
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
    EXPECT_EQ(Saves().GetTodayRemainDailyChallengeCount().first, 2);
    EXPECT_TRUE(BattleManager::isDailyChallengeBattle);
    EXPECT_EQ(BattleManager::nextWinPlotID, Plot().StoryPlotIndex());
}

TEST_F(ActivitiesTest, EachLookAtTheLastRoundShowsTheRostrumAsItIsNow) {
    Ref<DailyActivityPanel> form = OpenPage("DailyActivity");
    auto choose = [&](const char* round) {
        form->object->FindPath(Log::Join("Window/DailyChallengePage/Days/", round))
            ->Get<Toggle>()
            ->SetOn(true);
        Frames(2);
    };
    choose("Yesterday");
    Ref<SceneObject> rostrum = RestRoomManager::instance->GetRostrumModel()->Parent();
    Ref<Camera> camera = rostrum->GetBelow<Camera>(Which::All);
    Run(1);   // in which others may have won
    choose("Today");
    EXPECT_TRUE(camera->IsPictureOld());
    choose("Yesterday");
    EXPECT_FALSE(camera->IsPictureOld());
}

TEST_F(ActivitiesTest, ASilentServerIsNamedOnEveryPageThatAsksIt) {
    Ref<DailyActivityPanel> form = OpenPage("SignIn");
    TcbUtil::Cloud().fault = [](const std::string&) -> std::string { throw std::runtime_error("refused"); };
    for (const char* page : {"TimedActivity", "DailyActivity"}) {
        Run(3);   // the last notice has gone
        ASSERT_FALSE(HintMessagePanel::Instance()->IsShow());
        form->SwitchPage(page);
        Run(0.5f);
        EXPECT_TRUE(HintMessagePanel::Instance()->IsShow()) << page;
    }
}

TEST_F(ActivitiesTest, ACodeBuysThreeTriesOnce) {
    Ref<SceneObject> page = OpenPage("TimedActivity")->object->FindPath("Window/TimedActivityPage");
    for (const char* code :
         {"SHORT", "WELCOME-TO-THE-ARENA-1", "THREE-MORE-TRIES-00001", "THREE-MORE-TRIES-00001"})
        Redeem(page, code, "Running/Redeem");
    EXPECT_EQ(Plot().timedActivity01ChallengeTimes, 3);
    Click(page, "Running/Start");
    EXPECT_EQ(Plot().timedActivity01ChallengeTimes, 2) << "a fight costs one";
}

TEST_F(ActivitiesTest, WithoutAPublisherThereIsOneCodeADayFromChapterEightOn) {
    Ref<SceneObject> page = OpenPage("TimedActivity")->object->FindPath("Window/TimedActivityPage");
    const std::pair<int, int> triesByStory[] = {{79, 0}, {80, 3}, {80, 3}};
    for (auto [storyIndex, tries] : triesByStory) {
        Plot().SetStoryPlotIndex(storyIndex);
        Click(page, "Running/Tickets");
        Click(page, "Running/Redeem");
        EXPECT_EQ(Plot().timedActivity01ChallengeTimes, tries);
    }
}

TEST_F(ActivitiesTest, AGiftCodeBringsItsPack) {
    EnterRoom(45);
    ASSERT_TRUE(SitThrough());
    PressKey("Escape");
    Run(1);
    Ref<SceneObject> panel =
        Scenes::FindAll<KorvaleSystem>().at(0)->object->FindBelow("RedeemKeyRewardPanel");
    panel->SetActive(true);
    const int gold = BackpackData::Instance().Gold();
    for (int storyIndex : {79, 80}) {
        EXPECT_EQ(panel->GetBelow<InputField>()->Text(), "");
        Plot().SetStoryPlotIndex(storyIndex);
        Click(panel, "Window/Get Code");
    }
    Click(panel, "Window/Confirm");
    Redeem(panel, "WELCOME-TO-THE-ARENA-1", "Window/Confirm");
    EXPECT_EQ(BackpackData::Instance().Gold(), gold + 11'500);
    for (int part : {41220, 40621, 40625}) EXPECT_TRUE(BackpackData::Instance().HasItem(part)) << part;
}

TEST_F(ActivitiesTest, AGiftBelongsToTheSaveThatAskedForIt) {
    EnterRoom(45);
    ASSERT_TRUE(SitThrough());
    PressKey("Escape");
    Run(1);
    Ref<SceneObject> panel =
        Scenes::FindAll<KorvaleSystem>().at(0)->object->FindBelow("RedeemKeyRewardPanel");
    panel->SetActive(true);
    Run(0.5f);
    const int asking = GameSaveDataManager::CurrentSaveIndex();
    int gold = 0;
    TcbUtil::Cloud().fault = [&](const std::string&) {   // before the answer
        Saves().LoadData(asking + 1);
        gold = BackpackData::Instance().Gold();
        return "";
    };
    Redeem(panel, "WELCOME-TO-THE-ARENA-1", "Window/Confirm");
    EXPECT_EQ(BackpackData::Instance().Gold(), gold);
    std::unique_ptr<GameSaveData> asked;
    ASSERT_EQ(Saves().ReadSlot(asking, asked), SaveFile::State::Whole);
    EXPECT_TRUE(asked->GamePlotData.extraVariablesDic.Has("RedeemRewardIsOwed"));
}

TEST_F(ActivitiesTest, WhatComesDuringAFightIsKeptAtOnceAndListedLater) {
    UIManager::Instance();
    const int gold = BackpackData::Instance().Gold();
    auto isListed = [] { return UIManager::Instance()->IsPanelShow<GetRewardsPanel>(); };
    ArenaTest::SetSceneType(SceneType::BattleScene);
    Activities::Award({{GetRewardsPanel::GOLD_ID, 100}});
    Run(1);
    EXPECT_EQ(BackpackData::Instance().Gold(), gold + 100);
    EXPECT_FALSE(isListed());
    ArenaTest::SetSceneType(SceneType::RestScene);
    Run(0.1f);
    EXPECT_TRUE(isListed());
}
