#include "arena/audience/AudienceManager.h"
#include "arena/stage/AdBoardContainer.h"
#include "arena/stage/AdBoardUnitBase.h"
#include "arena/stage/ArenaManager.h"
#include "arena/stage/EmissiveControl.h"
#include "arena/stage/StageCameras.h"
#include "arena/stage/StartMovieControl.h"
#include "battle/BattleManager.h"
#include "core/time/TimeManager.h"
#include "engine/Timers.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "player/PlayerUnit.h"
#include "player/drones/Rena.h"
#include "player/input/InputConsts.h"
#include "props/actions/TimeStop.h"
#include "skills/player/Action_Performance.h"
#include "tests/support/ArenaTest.h"

#include <set>

namespace {

class StageTest : public ArenaTest {
public:
    void Begin() {
        player = LoadBattle(1);
        BattleManager::instance->SetBossAIActive(false);
        arena = ArenaManager::instance;
        boards = AdBoardContainer::instance;
    }
    std::string BoardIn(size_t slot) const {
        return boards->adboardTransforms.at(slot)->Child(0)->TemplateName();
    }

    Ref<PlayerUnit> player;
    Ref<ArenaManager> arena;
    Ref<AdBoardContainer> boards;
};

}   // namespace

TEST_F(StageTest, TheVictoryCameraKeepsOutOfTheStands) {
    Begin();
    BattleManager::instance->BossUnitList.front()->SetDead();
    Ref<VirtualCamera> cheer = Scenes::FindByName("CM Cheer")->Get<VirtualCamera>();
    ASSERT_TRUE(RunUntil([&] { return cheer->IsEnabled(); }, 20));
    Run(2);
    player->object->SetPosition(Normalized(Flat(-Camera::Main()->object->Forward())) * 19.0f);
    Run(4);
    EXPECT_LT(Length(Flat(Camera::Main()->Position())), 21);
}

TEST_F(StageTest, NoDroneFliesBeforeWhoPerforms) {
    Begin();
    player->object->SetPosition({-10, 0.05f, 0});
    auto droneAside = [&] {
        player->action_Performance()->SetUseCount(1);
        Tap(InputConsts::Perform);
        Run(1.5f);
        const SceneObject& camera = *Camera::Main()->object;
        return camera.ToLocal(player->renaList.front()->Position()).x - camera.ToLocal(player->Position()).x;
    };
    EXPECT_GT(droneAside(), 1);
    Run(10);
    BattleManager::instance->BossUnitList.front()->SetDead();
    Ref<VirtualCamera> cheer = Scenes::FindByName("CM Cheer")->Get<VirtualCamera>();
    ASSERT_TRUE(RunUntil([&] { return cheer->IsEnabled(); }, 20));
    Run(2);
    EXPECT_GT(droneAside(), 1) << "the winner's camera looks another way";
}

TEST_F(StageTest, WhoIsPressedThroughTheFloorComesBack) {
    Begin();
    player->object->SetPosition({-24, -3, 0});
    Run(2);
    EXPECT_NEAR(player->Position().y, 0, 0.2f);
    EXPECT_LT(Length(player->Position()), 21);
}

TEST_F(StageTest, ABossChoosesGroundAndBoardsAndAVictoryReplacesThose) {
    Begin();
    Scenes::Find<AdBoardConfig>()->configString = "1,1,2,2,3,3,oops,4";
    ExpectError("'oops' is no type of ad board");
    boards->SetAllAdBoardToJ3Win();
    boards->InitAdBoards();
    Frames(1);
    std::multiset<std::string> shown;
    for (size_t slot = 0; slot < 16; ++slot) shown.insert(BoardIn(slot));
    EXPECT_EQ(shown.count("AdBoard_Screws"), 4u);
    EXPECT_EQ(shown.count("AdBoard_Winner"), 4u) << "those behind the mistake keep what they had";

    arena->SetArenaGround(5);
    ExpectError("there is no ground 55");
    arena->SetArenaGround(55);
    for (const Ref<SceneObject>& ground : arena->m_ArenaGroundRoot->Children()) {
        EXPECT_EQ(ground->IsActive(), ground->TemplateName() == "Ground_Ice");
    }

    BattleManager::instance->Win();
    for (size_t slot = 0; slot < 16; ++slot) EXPECT_EQ(BoardIn(slot), "AdBoard_Winner");
}

TEST_F(StageTest, BrokenBoardsFlyApartAndAttackNoMore) {
    Begin();
    boards->SetAdBoard(3, 13, false);
    Frames(2);
    Ref<SceneObject> piece = boards->adboardTransforms[3]->FindBelow("Words");
    boards->adboardTransforms[3]->GetBelow<AdBoardUnitBase>()->SetDead();
    Run(0.2f);
    EXPECT_GT(piece->Get<Body>()->velocity.y, 0);
    EXPECT_FALSE(arena->adBoardBackRoot->Child(3)->IsActive());
    for (int i = 0; i < 100; ++i) {
        std::vector<Ref<SceneObject>> pair = boards->GetRandomPairOfAdBoard();
        EXPECT_NE(boards->GetAdBoardIndex(pair.front()), 3);
        EXPECT_EQ(pair.size(), boards->GetAdBoardIndex(pair.front()) == 11 ? 1u : 2u);
    }
    boards->RandomBreakHalfAdboards();
    EXPECT_TRUE(boards->GetRandomPairOfAdBoard().empty()) << "with one broken, all the rest go";
}

TEST_F(StageTest, APairOfBoardsStrikesWhoeverStandsBetweenAndGoesHome) {
    Begin();
    Ref<UnitBase> boss = BattleManager::instance->BossUnitList.at(0);
    for (auto [force, struck, spared] :
         {std::tuple<UnitForce, Ref<UnitBase>, Ref<UnitBase>>{UnitForce::Enemy, player, boss},
          {UnitForce::Player, boss, player}}) {
        std::vector<Ref<SceneObject>> pair = boards->GetRandomPairOfAdBoard();
        Vec3 home = pair[0]->Position();
        struck->object->SetPosition(home * 0.5f);
        spared->object->SetPosition(home * -0.5f);
        int struckHp = struck->HpCurrent(), sparedHp = spared->HpCurrent(), back = 0;
        int subscription = arena->onBoardsAttackEnd.Add([&] { ++back; });
        arena->BoardsAttack(pair, force);
        Run(3.3f);
        arena->onBoardsAttackEnd.Remove(subscription);
        EXPECT_EQ(back, 2);
        EXPECT_LT(struck->HpCurrent(), struckHp);
        EXPECT_EQ(spared->HpCurrent(), sparedHp);
        EXPECT_LT(Distance(pair[0]->Position(), home), 0.01f);
    }
}

TEST_F(StageTest, AGroundPieceRisesWaitsAndSlamsDown) {
    Begin();
    double start = Time::Now();
    std::vector<double> moments;
    auto note = [&] { moments.push_back(Time::Now() - start); };
    arena->onGroundPieceRaised.Add(note);
    arena->onGroundPieceStartSink.Add([&](float height) {
        EXPECT_EQ(height, 3);
        note();
    });
    arena->onGroundPieceSinked.Add(note);
    Ref<SceneObject> piece = arena->GetRandomCentralGroundPiece();
    Vec3 rest = piece->Position();
    arena->GroundPieceRaiseAndSink(piece);
    Run(2.3f);
    ASSERT_EQ(moments.size(), 3u);
    for (auto [i, moment] : {std::pair(0u, 0.5), {1u, 2.0}, {2u, 2.1}}) EXPECT_NEAR(moments[i], moment, 0.03);
    EXPECT_LT(Distance(piece->Position(), rest), 0.001f);
}

TEST_F(StageTest, TheMachineryWaitsForTheEndOfAStandstill) {
    Begin();
    int strikes = 0;
    auto note = [&] { ++strikes; };
    arena->onGroundPieceSinked.Add(note);
    arena->onBoardsAttackEnd.Add(note);
    TimeGroup& bosses = TimeManager::instance->GetTimeGroupByName("Boss");
    SceneObject::New("Time Stop")->Add<TimeStop>()->Begin(player);
    ASSERT_TRUE(RunUntil([&] { return bosses.RealTimeScale() == 0; }));
    arena->GroundPieceRaiseAndSink(arena->GetRandomCentralGroundPiece());
    arena->BoardsAttack(boards->GetRandomPairOfAdBoard(), UnitForce::Enemy);
    Run(5);
    EXPECT_EQ(strikes, 0);
    Run(5);
    EXPECT_EQ(strikes, 3);
}

TEST_F(StageTest, TheLightsGoTheStraightWayThroughTheHues) {
    Ref<EmissiveControl> lights =
        MakeFromData(R"({ "EmissiveControl": { "StartColor": "#FF0000", "EndColor": "#0000FF" } })")
            ->Get<EmissiveControl>();
    Ref<AudienceManager> audience = MakeObject<AudienceManager>();
    for (auto [excitement, color] :
         {std::pair(0.0f, Color{1, 0, 0}), {50.0f, {0, 1, 0}}, {300.0f, {0, 0, 1}}}) {
        audience->exciteCount = excitement;
        Frames(1);
        EXPECT_EQ(lights->LastColor().ToHex(), color.ToHex());
    }
}

namespace {

// The arena, with what a boss's scene says about the opening before anything has started.
class OpeningTest : public StageTest {
public:
    static void LoadWith(const char* objectOfBossScene) {
        Scenes::Loaded.Add(MakeLasting(), [=](const std::string& scene) {
            if (scene == "BattleScene_1") MakeFromData(objectOfBossScene);
        });
    }
    static Ref<SceneObject> MakeLasting() {
        Ref<SceneObject> object = SceneObject::New("Listener");
        object->SurviveSceneChange();
        return object;
    }
};

}   // namespace

TEST_F(OpeningTest, ABossMayDoWithoutIt) {
    LoadWith(R"({ "OpeningShowConfig": {} })");
    Begin();
    EXPECT_LT(Time::Now(), 0.5);
}

TEST_F(OpeningTest, EndedInTheCloseUpItLeavesThatToo) {
    auto isClose = [] { return CloseUpController::instance->Get<VirtualCamera>()->IsEnabled(); };
    Timers::After(0.6f, [&] {
        EXPECT_TRUE(isClose());
        Scenes::Find<StartMovieControl>()->OnMovieEnd();
    });
    Begin();
    EXPECT_LT(Time::Now(), 1.5);
    EXPECT_FALSE(isClose());
}

TEST_F(OpeningTest, ABossMayBringItsOwnForWhichThePlayerMakesWay) {
    LoadWith(R"({ "OpeningShowConfig": { "show": "Own" }, "children": [
        { "name": "Own", "active": false, "Timeline": { "file": "OpeningShow" }, "StartMovieControl": {},
          "children": [{ "name": "Names", "CanvasGroup": {} }] }] })");
    bool wasHidden = false;
    Timers::After(2, [&] {
        wasHidden = !Scenes::FindPath("J3")->IsActive() && !Scenes::FindPath("Opening Show")->IsActive();
    });
    Begin();
    EXPECT_TRUE(wasHidden);
    Vec3 start = player->Position();
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 1);
    Run(0.5f);
    EXPECT_GT(Distance(player->Position(), start), 1);
    EXPECT_TRUE(Camera::Main());
}
