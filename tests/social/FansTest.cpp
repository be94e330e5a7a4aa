#include "arena/audience/AudienceBase.h"
#include "core/config/GameConfig.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/save/PlayTimeRecorder.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "props/PickableProp.h"
#include "social/FansUnlockManager.h"
#include "social/fans/FansDisplayController.h"
#include "social/fans/FansDollMachineSubPanel.h"
#include "social/fans/FansInfoPanel.h"
#include "social/fans/FansItem.h"
#include "social/fans/FansSeat.h"
#include "social/fans/FansSlot.h"
#include "social/fans/FansSystem.h"
#include "social/fans/FansViewer.h"
#include "tests/social/AppTest.h"

namespace {
using Rules = FansUnlockManager;

class FansTest : public AppTest {
public:
    static size_t Unlocked() { return Plot().unlockedFansIDList.size(); }
    Ref<FansViewer> Viewer() const { return app->object->GetBelow<FansViewer>(Which::All); }
    Ref<FansItem> Entry(int id) const {
        return *std::ranges::find_if(Viewer()->FansItems(),
                                     [id](const Ref<FansItem>& item) { return item->fansId == id; });
    }
    // The first click marks the seat, the second opens the list.
    void Choose(FansDirection side, int id) {
        for (int i = 0; i < 2 && !FansSystem::CurrentFocusSeat(); ++i)
            ClickOn(Shown<FansSlot>().at(static_cast<size_t>(side)));
        ClickOn(Entry(id));
    }
};
}   // namespace

TEST_F(FansTest, EachRuleActsFromItsThresholdOn) {
    auto battle = [](bool win, int requests, bool dazed, float seconds, int dodges, float hp) {
        return [=] { return Rules::UnlockByInBattleCondition(win, requests, dazed, seconds, dodges, hp); };
    };
    const std::pair<std::function<bool()>, int> steps[] = {
        {[] { return Rules::UnlockByPickedGolds(1999); }, 0},
        {[] { return Rules::UnlockByPickedGolds(2000); }, 1},
        {[] { return Rules::UnlockByPickedGolds(2000); }, 0},
        {[] { return Rules::UnlockByPickedRubbish(49); }, 0},
        {[] { return Rules::UnlockByPickedRubbish(50); }, 1},
        {battle(true, 9, false, 90.01f, 3, 0.59f), 0},
        {battle(false, 0, false, 90, 0, 0.6f), 0},
        {battle(true, 0, false, 90, 0, 0.6f), 2},
        {battle(false, 10, true, 200, 4, 0), 3},
        {[] { return Rules::UnlockByKillBoss(-1); }, 0},
        {[] { return Rules::UnlockByKillBoss(3); }, 1},
        {[] { return Rules::UnlockByDirivaModeVictory(false); }, 0},
        {[] { return Rules::UnlockByGameTotalStatisticsCondition(); }, 0},
        {[] { return Rules::UnlockFans(FansConfigData::RANDOM_ID); }, 0},
    };
    for (const auto& [rule, brings] : steps) {
        size_t before = Unlocked();
        EXPECT_EQ(rule(), brings > 0);
        EXPECT_EQ(Unlocked() - before, static_cast<size_t>(brings)) << "after " << before;
    }
    size_t before = Unlocked();
    KorvaleSystem::AddFans(10'000, false);   // passes two marks
    EXPECT_EQ(Unlocked(), before + 2);
}

TEST_F(FansTest, EveryFanIsSomebodyAndCanBeWon) {
    KorvaleSystem::AddFans(1'000'000, false);
    // The last battle of the story ends at the title, where nothing is booked.
    for (int boss : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 15})
        EXPECT_TRUE(Rules::UnlockByKillBoss(boss)) << boss;
    for (auto& [id, battle] : GameConfig::BattleInfoDataDic()) {   // and whoever has joined them
        if (battle->challengeBattleIndex > 0)
            Rules::UnlockByKillBoss(GameConfig::GetBossIndexByChallengeID(id));
    }
    Rules::UnlockByPickedGolds(2000);
    Rules::UnlockByPickedRubbish(50);
    Rules::UnlockByInBattleCondition(true, 10, true, 60, 4, 1);
    Rules::UnlockByDirivaModeVictory(true);
    PlayTimeRecorder::Begin(7200);
    Plot().totalLimitedDodgesNumber = 200;
    GameSaveDataManager::Instance().currentGameSaveData->GameStatData.SetBossKilledCount(10);
    Rules::UnlockByGameTotalStatisticsCondition();
    Rules::UnlockBySpeakingTo(1);
    Rules::UnlockFans(Rules::DOUWA_FANS_ID);
    for (FUC kind : {FUC::Victory, FUC::Activity, FUC::Advertisement}) {
        while (Rules::UnlockRandomFanByFUC(kind)) {
        }
    }
    for (const FansConfigData* fan : Rules::AllFans()) {
        if (fan->IsDefaultFan()) continue;
        SCOPED_TRACE(fan->id);
        EXPECT_TRUE(Rules::IsUnlocked(fan->id));
        EXPECT_FALSE(fan->GetName().starts_with("Fans."));
        EXPECT_NE(fan->GetSelfDescription(), "");
        EXPECT_TRUE(fan->Icon() && fan->CarriedProp() && fan->CarriedProp()->icon && fan->carriedCount > 0);
        EXPECT_EQ(fan->fansUnlockCondition.GetDescription().empty(), fan->id == Rules::DOUWA_FANS_ID);
    }
}

TEST_F(FansTest, AFanSitsInOneSeatOnlyAndALockedOneInNone) {
    using enum FansDirection;
    Plot().unlockedFansIDList = {2};
    Open(KorvaleSystemTab::Fans);
    for (auto [side, id] : {std::pair{N, 2}, {W, 0}, {E, 0}, {S, 2}}) {
        Choose(side, id);
        ClickOn(Viewer()->confirmButton);
    }
    EXPECT_EQ(Plot().fansIdDic, (OrderedMap<FansDirection, int>{{N, -1}, {W, 0}, {E, 0}, {S, 2}}));

    Choose(S, 3);
    Ref<FansSeat> seat = FansSystem::CurrentFocusSeat();
    EXPECT_EQ(seat->object->ChildCount(), 0);
    EXPECT_EQ(Viewer()->fansInfoPanel->fansNameLabel->Text(), "???");
    Act(InputConsts::UISubmit);
    Act(InputConsts::UICancel);
    EXPECT_EQ(seat->FansId(), 2);
    EXPECT_EQ(Plot().fansIdDic[S], 2);
    EXPECT_TRUE(KorvaleSystem::IsShow());
}

TEST_F(FansTest, ThePadAloneSeatsAFan) {
    using Pad = Input::PadElement;
    Plot().unlockedFansIDList = {1};
    Open(KorvaleSystemTab::Fans);
    for (Pad button : {Pad::X, Pad::Down, Pad::A, Pad::Right, Pad::Right, Pad::A}) PressPad(button);
    EXPECT_EQ(Plot().fansIdDic, (OrderedMap<FansDirection, int>{{FansDirection::S, 1}}));
    EXPECT_FALSE(FansSystem::CurrentFocusSeat());
}

TEST_F(FansTest, TheDollMachineUsesATryOnlyForAFan) {
    Ref<FansDollMachineSubPanel> machine =
        Instantiate<FansDollMachineSubPanel>("FansDollMachineSubPanel", canvas);
    auto draw = [&](int tries) {
        Plot().dollMachineDailyCount = tries;
        machine->rollButton->Click();
        machine->rollButton->Click();
        Run(2.1f);
        return Plot().dollMachineDailyCount;
    };
    EXPECT_EQ(draw(0), 0);
    EXPECT_EQ(Unlocked(), 0u);
    Plot().dollMachineDailyCount = 1;
    Instantiate<FansDollMachineSubPanel>("FansDollMachineSubPanel", canvas)->rollButton->Click();
    EXPECT_EQ(draw(1), 0) << "the last try can't be spent at two pages";
    EXPECT_EQ(Unlocked(), 1u);
    EXPECT_EQ(draw(3), 2);
    EXPECT_EQ(Unlocked(), 2u);
    while (Rules::UnlockRandomFanByFUC(FUC::Activity)) {
    }
    EXPECT_EQ(draw(3), 3);
}

TEST_F(FansTest, TheRoadFillsUpAndItsFansNoticeThePlayer) {
    Ref<SceneObject> player = MakeFromData(R"({ "tag": "Player", "position": [0, 0, 40] })");
    Ref<FansDisplayController> road = Instantiate<FansDisplayController>("FansRoad");
    Frames(1);
    ASSERT_EQ(road->UnlockedFansList().size(), 1u);
    Ref<SceneObject> first = road->UnlockedFansList().front()->object;
    player->SetPosition(first->Position() + Vec3(0, 0, 1.5f));
    Run(1);
    EXPECT_NEAR(first->Forward().z, 1, 0.01f);
    EXPECT_EQ(road->UnlockedFansList().size(), 2u);   // it has brought a friend

    std::set<std::string> lines;
    while (lines.insert(road->NextLine()).second) {
    }
    EXPECT_GE(lines.size(), 6u);
    for (const FansConfigData* fan : Rules::AllFans()) road->NewFanUnlock(fan->id);
    EXPECT_EQ(road->UnlockedFansList().size(), Rules::AllFans().size());
}

TEST_F(FansTest, InACrowdWhoeverIsNearestIsVisited) {
    constexpr int BroughtByTheFirst = 10;
    for (const FansConfigData* fan : Rules::AllFans()) {
        if (fan->id != BroughtByTheFirst) Plot().unlockedFansIDList.push_back(fan->id);
    }
    Ref<SceneObject> player = MakeFromData(R"({ "tag": "Player", "position": [0, 0, 40] })");
    Ref<FansDisplayController> road = Instantiate<FansDisplayController>("FansRoad");
    Frames(1);
    player->SetPosition(road->UnlockedFansList().front()->object->Position() + Vec3(0, 0, 0.5f));
    Frames(2);
    EXPECT_TRUE(Rules::IsUnlocked(BroughtByTheFirst));
}
