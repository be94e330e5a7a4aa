#include "battle/BattleManager.h"
#include "core/time/TimeManager.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/trees/BehaviourTree.h"
#include "player/effects/tools/EffectAnimations.h"
#include "props/actions/BossPropActions.h"
#include "props/kinds/PickablePropFlyDisk.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "tests/props/PropTest.h"
#include "units/bullets/BulletManager.h"
#include "units/bullets/Traps.h"

TEST_F(PropTest, ASecondMushroomLeavesThePlayerHisSize) {
    Give("Prop_Mushroom");
    Give("Prop_Mushroom");
    Run(10);
    EXPECT_FLOAT_EQ(player->object->LocalScale().y, 1.5f);
    Run(3);
    EXPECT_FLOAT_EQ(player->object->FindChild("Model")->Scale().y, 1);
}

TEST_F(PropTest, TheAppleStopsAllButThePlayerAndWakesOnlyTheLiving) {
    Ref<UnitBase> living = MakeUnit("Living"), doomed = MakeUnit("Doomed");
    doomed->DeathTime = 100;
    for (const Ref<UnitBase>& unit : {living, doomed}) {
        unit->object->Add<FollowingSword>();
        unit->object->Add<BehaviourTree>()->SetTree("following_sword");
    }
    TimeGroup& bosses = TimeManager::instance->GetTimeGroupByName("Boss");
    Give("Prop_Apple");
    ASSERT_TRUE(RunUntil([&] { return bosses.RealTimeScale() == 0; }));
    EXPECT_EQ(TimeManager::instance->GetTimeGroupByName("Player").RealTimeScale(), 1);
    EXPECT_FALSE(living->Get<BehaviourTree>()->IsEnabled());
    doomed->SetHpCurrent(0);
    Run(6.1f);
    EXPECT_EQ(bosses.RealTimeScale(), 1);
    EXPECT_TRUE(living->Get<BehaviourTree>()->IsEnabled());
    EXPECT_FALSE(doomed->Get<BehaviourTree>()->IsEnabled());
}

// As in the final battle.
TEST_F(PropTest, TheAppleStopsAndWakesWhoFightsOnAfterAWin) {
    auto battle = MakeObject<BattleManager>();
    Ref<UnitBase> slime = MakeUnit("Slime");
    Ref<BehaviourTree> mind = slime->object->Add<BehaviourTree>();
    slime->object->Add<FollowingSword>();
    mind->SetTree("following_sword");
    battle->BossUnitList = {slime};
    battle->hasEnd = true;
    Give("Prop_Apple");
    ASSERT_TRUE(RunUntil([&] { return mind->IsPaused(); }));
    Run(3);
    EXPECT_TRUE(mind->IsPaused());
    Run(3.1f);
    EXPECT_TRUE(mind->IsEnabled());
}

TEST_F(PropTest, NobodyGlidesOnWhileTimeStandsStillAndMoreApplesProlongIt) {
    Ref<UnitBase> robot = MakeUnit("Robot", 100, {5, 0, 5});
    TimeGroup& bosses = TimeManager::instance->GetTimeGroupByName("Boss");
    auto stands = [&] { return bosses.RealTimeScale() == 0; };
    // They take 3 to 7 s to wind up.
    for (int i = 0; i < 4; ++i) {
        Give("Prop_Apple");
        Run(0.7f);
    }
    ASSERT_TRUE(RunUntil(stands));
    Tween::MoveTo(robot->object, {5, 0, 20}, 1);
    Ref<SceneObject> thrown = Instantiate("TwinB1Body", {8, 9, 8});
    Ref<SceneObject> hammer = Instantiate("Boss1HugeHammer", {-8, 9, 8});
    Frames(2);
    const Vec3 inTheAir = thrown->Position(), overhead = hammer->Position();
    const double begin = Time::Real();
    Run(1);
    EXPECT_EQ(thrown->Position(), inTheAir);
    EXPECT_EQ(hammer->Position(), overhead);
    ASSERT_TRUE(RunUntil([&] { return !stands(); }, 20));
    EXPECT_GT(Time::Real() - begin, 7);
    EXPECT_EQ(robot->Position(), Vec3(5, 0, 5));
    Run(1.1f);
    EXPECT_EQ(robot->Position(), Vec3(5, 0, 20));
}

TEST_F(PropTest, TheLassoAndTheMarksOfBlowsWaitOutAStandstill) {
    TimeGroup& bosses = TimeManager::instance->GetTimeGroupByName("Boss");
    Give("Prop_Apple");
    ASSERT_TRUE(RunUntil([&] { return bosses.RealTimeScale() == 0; }));
    std::vector<Ref<SceneObject>> theirs;
    for (const char* name : {"QuickdrawLasso", "PeddlerTrackMark", "Boss11StarMark", "Boss13LaserLane",
                             "Boss14GoldMark", "Boss14BoardLane", "LandingCircle", "RainTypeBulletHint"}) {
        theirs.push_back(Instantiate(name, {8, 5, 8}));
        theirs.back()->DestroyAfter(0.5f);
    }
    Run(2);
    for (const Ref<SceneObject>& one : theirs) EXPECT_TRUE(one && one->Position().y > 4.9f);
}

TEST_F(PropTest, TheWrenchFindsThePlayer) {
    Ref<PickableProp> wrench = props->CreatePickableProp("Prop_Wrench", {15, 1, 0});
    Run(1.2f);
    EXPECT_TRUE(wrench);
    EXPECT_TRUE(RunUntil([&] { return player->IsHitFlying(); }, 1));
}

TEST_F(PropTest, ADiskThatIsLeftLyingGoesBackToTheBoss) {
    Ref<PickablePropFlyDisk> disk = Instantiate("PropBody", Vec3(9, 1, 0))->Add<PickablePropFlyDisk>();
    disk->SetCanBePickedByPlayer(true);
    Run(9.9f);
    EXPECT_TRUE(disk->CheckCanBePick(player));
    Run(0.2f);
    EXPECT_FALSE(disk->CheckCanBePick(player));
    EXPECT_FALSE(disk->PickForPlayerOnly);
}

TEST_F(PropTest, AnEnemysBlowWaitsOutAPauseAndDiesWithIt) {
    Ref<UnitBase> post = Instantiate<UnitBase>("SparringPost", Vec3(0, 0, -1.5f));
    post->DeathTime = 100;
    int full = player->HpCurrent();
    Run(2.5f);
    TimeManager::instance->Pause();
    Run(2);
    EXPECT_EQ(player->HpCurrent(), full);
    TimeManager::instance->Resume();
    Run(0.6f);
    int struckOnce = player->HpCurrent();
    EXPECT_LT(struckOnce, full);

    ASSERT_TRUE(RunUntil([&] { return post->ForbidMoveOrderState.IsActive(); }));
    post->SetHpCurrent(0);
    Run(2);
    EXPECT_EQ(player->HpCurrent(), struckOnce);
}

TEST_F(PropTest, ANetSlowsWhoStepsInAndIsGone) {
    Ref<BulletBase> net = BulletManager::CreateBullet("SpiderNet", {4, 0, 0}, NoRotation);
    net->SetIn(MakeUnit("Spider", 100, {20, 0, 0}), Forward);
    Run(1);
    player->object->SetPosition({4, 0.05f, 0});
    Run(0.5f);
    EXPECT_TRUE(player->BuffManager()->ContainsBuff<Buff_SlowMove>());
    EXPECT_FALSE(net && net->IsWorkable());
}

TEST_F(PropTest, EffectToolsWalkSheetsAndLayOutOrbits) {
    Ref<SceneObject> sheet = MakeFromData(
        R"({ "MeshRenderer": {}, "SimpleFrameUvAnimation": { "rows": 4, "columns": 4, "frames": 16, "time": 1.6 } })");
    Material& material = sheet->Get<MeshRenderer>()->OwnMaterial();
    Run(0.55f);
    EXPECT_EQ(material.textureOffset, Vec2(0.5f, 0.25f));
    Run(1.2f);
    EXPECT_EQ(material.textureOffset, Vec2(0)) << "after seventeen frames it begins again";

    Ref<SceneObject> orbit = MakeFromData(
        R"({ "SimpleRoteAnimation": { "radius": 2 }, "children": [{ "name": "A" }, { "name": "B" }, { "name": "C" }] })");
    Run(0.3f);
    EXPECT_NEAR(Angle(orbit->Child(0)->Position(), orbit->Child(1)->Position()), 120, 0.1f);
    EXPECT_NEAR(Length(orbit->Child(2)->Position()), 2, 0.01f);
    EXPECT_GT(orbit->Euler().y, 90);
}
