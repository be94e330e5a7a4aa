#include "arena/audience/AudienceBase.h"
#include "battle/rest/RestRoomManager.h"
#include "battle/rest/maps/MinimapSystem.h"
#include "battle/rest/workout/WorkoutQtePanel.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/CameraNoise.h"
#include "engine/runtime/World.h"
#include "engine/services/CloudDatabase.h"
#include "engine/services/Device.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/hints/RestroomViewControlHintPanel.h"
#include "online/activities/Activities.h"
#include "props/PickablePropManager.h"
#include "social/fans/FansDisplayController.h"
#include "swordcasting/Sword.h"
#include "tests/battle/career/CareerTest.h"
#include "ui/hud/HudHintManager.h"
#include "ui/rewards/GetRewardsPanel.h"
#include "ui/rewards/UnlockFansPanel.h"

namespace {

class RestRoomTest : public CareerTest {
public:
    RestRoomTest() { EnterRoom(15); }

    static int Fans() { return GameSaveDataManager::GetFansCount(); }
    static Ref<IInteractor> Current() { return Scenes::Find<InteractiveComponent>()->CurrentInteractor(); }
};

Routine Upload(std::string player, int time, std::string skin, std::string sword) {
    Value entry = Value::Map{{"_id", player}, {"time", time}, {"skinInfo", skin}, {"swordInfo", sword}};
    co_await Service<CloudDatabase>().Add("leaderboard_yesterday", entry);
}

}   // namespace

TEST_F(RestRoomTest, TheButtonGoesToWhomThePlayerHasMetLast) {
    Ref<IInteractor> mopp = Thing("Mopp")->Get<IInteractor>(), hong = Thing("Hong")->Get<IInteractor>();
    StandBefore(Thing("Mopp"));
    EXPECT_EQ(Current(), mopp);
    Thing("Hong")->SetPosition(PlayerUnit::Current()->Position() + Forward * 1.5f);
    Frames(3);
    EXPECT_EQ(Current(), hong);
    Thing("Hong")->SetPosition({26, 0, -8});
    Frames(3);
    EXPECT_EQ(Current(), mopp);
    EXPECT_EQ(HudHintManager::instance->npcHudHint()->Target(), Thing("Mopp/Hint"));
    PlayerInputManager::SetPlayerActionEnabled(false);
    Frames(2);
    EXPECT_FALSE(Current());
    PlayerInputManager::SetPlayerActionEnabled(true);
    Frames(3);
    EXPECT_EQ(Current(), mopp);
}

TEST_F(RestRoomTest, WhoeverClosesTheWindowFindsEverythingAgain) {
    const int slot = GameSaveDataManager::CurrentSaveIndex();
    auto savedGold = [&] {
        std::unique_ptr<GameSaveData> document;
        GameSaveDataManager::ReadSlot(slot, document);
        return document ? document->GameStatData.GoldCount() : -1;
    };
    BackpackData::Instance().SetGold(4321);
    World::RunQuitHooks();
    EXPECT_EQ(savedGold(), 4321);
    BackpackData::Instance().SetGold(4322);
    Service<Device>().WentToBackground();
    EXPECT_EQ(savedGold(), 4322);
    BackpackData::Instance().SetGold(4323);
    SceneSwitchManager::LoadBattleScene(1);
    EXPECT_EQ(savedGold(), 4323);
}

TEST_F(RestRoomTest, TheAppStaysClosedUntilTheFirstTalkIsOver) {
    Plot().SetStoryPlotIndex(20);
    SceneSwitchManager::LeaveForRestRoom();
    ASSERT_TRUE(RunUntil([] {
        Tap(InputConsts::Menu);
        return Service<Dialogs>().Say().IsShown();
    }));
    EXPECT_FALSE(KorvaleSystem::IsShow());
    EXPECT_TRUE(SitThrough());
}

TEST_F(RestRoomTest, TheHintOnTheCameraKeepsNobodyFromTheMapAndTheApp) {
    EnterRoom(10);
    auto isHinted = [] { return UIManager::Instance()->IsPanelShow<RestroomViewControlHintPanel>(); };
    ASSERT_TRUE(RunUntil([&] {
        PressKey("Return");
        return isHinted();
    }));
    PressKey("M");
    EXPECT_TRUE(MinimapSystem::instance->IsLargeMapOpen());
    PressKey("M");
    Run(0.5f);
    EXPECT_TRUE(isHinted());
    Tap(InputConsts::Menu);
    EXPECT_TRUE(KorvaleSystem::HasInput());
    EXPECT_FALSE(isHinted()) << "it would lie over the app";
}

TEST_F(RestRoomTest, TheGoalStaysOnTheMinimap) {
    PlayerUnit::Current()->object->SetPosition({0, 0, -55});
    Frames(3);
    Ref<MinimapSystem> maps = MinimapSystem::instance;
    Vec2 offset =
        maps->m_MainPlotHintMinimap->Get<Rect>()->AnchoredPosition() - maps->GetPlayerHintPositionInMinimap();
    EXPECT_NEAR(offset.y, maps->GetHalfOfMinimapRectSize(), 25);
    EXPECT_NEAR(maps->GetPlayerHintPositionInMinimap().y, -220, 0.1f);
}

TEST_F(RestRoomTest, TheGoalStaysInThePicture) {
    Ref<HudHintItem> goal = HudHintManager::instance->matchHudHint();
    EXPECT_FALSE(goal->edgeSign->object->IsActiveInHierarchy()) << "the lift is right before him";
    PlayerUnit::Current()->object->SetPosition({0, 0, 22});
    Run(1);
    EXPECT_TRUE(goal->edgeSign->object->IsActiveInHierarchy());
    EXPECT_LT(goal->edgeSign->AnchoredPosition().y, 0) << "behind him";
    MinimapSystem::instance->m_OpenLargemapButton->Click();
    Frames(2);
    EXPECT_FALSE(goal->object->IsActiveInHierarchy()) << "it would lie on a wrong place of the map";
}

TEST_F(RestRoomTest, TavreksWrenchShakesThePicture) {
    Use(Thing("Tavrek"));
    EXPECT_TRUE(RunUntil([] { return Thing("Room Camera")->Get<CameraNoise>()->amplitude > 0; }, 2));
}

TEST_F(RestRoomTest, SittingBringsAFanEachSecond) {
    int fans = Fans();
    Use(Thing("Seat"));
    ASSERT_TRUE(RunUntil([&] { return Fans() > fans; }));
    Run(2.5f);
    PressKey();
    Run(0.9f);
    EXPECT_EQ(Fans(), fans + 3);
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
}

// The press that closes the list would set him free in the middle of the move.
TEST_F(RestRoomTest, RewardsThatComeLateWaitUntilHisHandsAreFree) {
    auto isListed = [] { return UIManager::Instance()->IsPanelShow<GetRewardsPanel>(); };
    Use(Thing("Seat"));
    Activities::Award({{GetRewardsPanel::GOLD_ID, 500}});
    Run(2);
    EXPECT_FALSE(isListed());
    PressKey();
    EXPECT_TRUE(RunUntil(isListed, 2));
}

TEST_F(RestRoomTest, TheRobotPutsUpWithFourteenKicks) {
    const int fans = Fans();
    Ref<SceneObject> robot = Thing("Robot");
    for (int kick = 1; kick <= 15; ++kick) {
        ASSERT_TRUE(robot->IsActive()) << kick;
        // From the middle of the room, so that walls and furniture are in its way.
        const Vec3 place = robot->Position();
        PlayerUnit::Current()->object->SetPosition(Flat(place - Normalized(Flat(place)) * 1.1f));
        Frames(4);
        Tap(InputConsts::Prop);
        ASSERT_FALSE(PlayerInputManager::PlayerActionEnabled()) << kick;
        Run(3);
        EXPECT_LT(std::abs(robot->Position().x), 49) << kick;
        EXPECT_LT(std::abs(robot->Position().z), 67) << kick;
        EXPECT_NEAR(robot->Position().y, 0, 0.5f) << kick;
    }
    EXPECT_FALSE(robot->IsActive());
    EXPECT_EQ(Fans(), fans + 66);
    EXPECT_TRUE(SitThrough()) << "so many bring one with a name";
}

TEST_F(RestRoomTest, AKickThatIsCutShortGivesTheControlsBack) {
    StandBefore(Thing("Robot"));
    Tap(InputConsts::Prop);
    Run(0.3f);
    PlayerUnit::Current()->Animator()->SetTrigger("HitFly");
    EXPECT_TRUE(RunUntil(PlayerInputManager::PlayerActionEnabled, 5));
    EXPECT_FALSE(PlayerUnit::Current()->InvincibleState.IsActive());
}

TEST_F(RestRoomTest, AConjuredFanComesDownToTheFloor) {
    Ref<AudienceBase> fan = FansDisplayController::instance->UnlockedFansList().front();
    fan->object->SetPosition({3, 1, -5});
    fan->SetPositionOnGround();
    Run(3);
    EXPECT_NEAR(Distance(fan->Position(), {3, 0, -5}), 0, 0.01f);
}

TEST_F(RestRoomTest, AHundredPointsAtTheDumbbellsWinTheTrophy) {
    Use(Thing("Dumbbells"));
    ASSERT_TRUE(RunUntil([] { return UIManager::Instance()->IsPanelShow<WorkoutQtePanel>(); }));
    WorkoutGame& game = UIManager::Instance()->GetUIForm<WorkoutQtePanel>()->workoutGame;
    auto pressWithin = [&](float low, float high) {
        EXPECT_TRUE(RunUntil([&] {
            float off = std::abs(game.CurrentValue() - 0.5f);
            return !game.duringWeightLifting && off >= low && off <= high;
        }));
        PressKey();
    };
    int fans = Fans();
    pressWithin(0, 0.012f);
    EXPECT_EQ(game.Score(), 2) << "a perfect one begins a combo";
    pressWithin(0.08f, 0.11f);
    EXPECT_EQ(game.Score(), 3) << "a plain one ends it";
    game.AddCurrentScore(100);
    Run(1);
    EXPECT_FALSE(UIManager::Instance()->IsPanelShow<UnlockFansPanel>()) << "nobody steps in front of the bar";
    pressWithin(0.3f, 0.5f);
    Run(1.5f);
    EXPECT_EQ(Fans(), fans + 103);
    EXPECT_EQ(Plot().dumbbellHighScore, 103);
    EXPECT_TRUE(Thing("Dumbbell Trophy")->IsActive());
    EXPECT_TRUE(SitThrough());
}

// The button of a fan's gift is still on the screen then.
TEST_F(RestRoomTest, ADialogOnTheWayToTheWeightsSetsNobodyFree) {
    Use(Thing("Dumbbells"));
    Ref<ConfirmPanel> offer = ConfirmPanel::Ask({});
    Run(0.5f);
    offer->Close();
    EXPECT_FALSE(RunUntil(PlayerInputManager::PlayerActionEnabled, 5)) << "not for a single frame";
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<WorkoutQtePanel>());
}

TEST_F(RestRoomTest, AScoreCountsAlsoWhenTheWindowIsClosedOnIt) {
    Use(Thing("Dumbbells"));
    ASSERT_TRUE(RunUntil([] { return UIManager::Instance()->IsPanelShow<WorkoutQtePanel>(); }));
    Run(0.1f);
    UIManager::Instance()->GetUIForm<WorkoutQtePanel>()->workoutGame.AddCurrentScore(101);
    World::RunQuitHooks();
    ASSERT_TRUE(Saves().LoadData(GameSaveDataManager::CurrentSaveIndex()));
    EXPECT_EQ(Plot().dumbbellHighScore, 101);
    EnterRoom(15);
    EXPECT_TRUE(Thing("Dumbbell Trophy")->IsActive());
}

TEST_F(RestRoomTest, TheBarbellGoesUpWithTheHands) {
    Thing("Barbell")->SetActive(true);
    Use(Thing("Barbell"));
    ASSERT_TRUE(RunUntil([] { return UIManager::Instance()->IsPanelShow<WorkoutQtePanel>(); }));
    WorkoutGame& game = UIManager::Instance()->GetUIForm<WorkoutQtePanel>()->workoutGame;
    Run(0.2f);
    ASSERT_TRUE(RunUntil([&] { return std::abs(game.CurrentValue() - 0.5f - game.CheckOffset()) < 0.05f; }));
    PressKey();
    Ref<SceneObject> bar = PlayerUnit::Current()->object->FindBelow("Exercise1");
    EXPECT_TRUE(RunUntil([&] { return bar->Position().y > 1.8f; }, 2));
}

TEST_F(RestRoomTest, AnEntryThatCannotBeReadLeavesOnlyItsOwnStepEmpty) {
    std::string sword = Sword::GetCurrentUsingSwordDataJson();
    Routines::Start(Upload("a", 1, "[40111", sword));
    Routines::Start(Upload("b", 2, "[40111]", sword));
    Run(1);
    RestRoomManager::instance->UpdateDailyChallengeTop3Model();
    Run(2);
    EXPECT_FALSE(Thing("Rostrum/First")->IsActive());
    EXPECT_TRUE(Thing("Rostrum/Second")->IsActive());
    EXPECT_FALSE(Thing("Rostrum/Third")->IsActive());
}

TEST_F(RestRoomTest, ThingsAnswerToStepsAndBlows) {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->object->SetPosition(Thing("West Pad")->Position());
    Run(0.5f);
    EXPECT_LT(Distance(player->Position(), Thing("Middle Pad/Exit")->Position()), 0.5f);

    float pace = player->MoveSpeed();
    player->object->SetPosition(Thing("Jelly")->Position());
    Run(6);
    EXPECT_LT(player->MoveSpeed(), pace);

    StandBefore(Thing("RubbishBin"));
    EXPECT_EQ(player->MoveSpeed(), pace);
    player->FacePosition(Thing("RubbishBin")->Position());
    size_t props = PickablePropManager::instance->AllProps.size();
    Tap(InputConsts::Attack);
    EXPECT_TRUE(RunUntil([&] { return PickablePropManager::instance->AllProps.size() == props + 2; }, 1));

    Run(1);
    int hp = player->HpCurrent();
    StandBefore(Thing("TrainingFist"));
    EXPECT_TRUE(RunUntil([&] { return player->HpCurrent() < hp; }, 2));
}

TEST_F(RestRoomTest, WhoFallsHereStandsUpAtTheStart) {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->SetHpCurrent(1);
    StandBefore(Thing("TrainingFist"));
    ASSERT_TRUE(RunUntil([&] { return player->IsDead(); }, 2));
    ASSERT_TRUE(RunUntil([&] { return !player && PlayerUnit::Current(); }, 10));
    EXPECT_TRUE(PlayerUnit::Current()->IsAlive());
    EXPECT_TRUE(RunUntil(PlayerInputManager::PlayerActionEnabled, 5));
}
