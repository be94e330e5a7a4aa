#include "battle/matches/performance/PMC_SpawnEnemy.h"
#include "bosses/UnitPart.h"
#include "bosses/moves/UpdateFlyCollider.h"
#include "bosses/peddler/G1BossActionMgrComponent.h"
#include "bosses/peddler/G1BossController.h"
#include "bosses/peddler/G1Boss_SummonedUnitBase.h"
#include "devtools/fighter/DangerSight.h"
#include "engine/trees/BehaviourTree.h"
#include "player/PlayerUnit.h"
#include "props/actions/TimeStop.h"
#include "skills/automatic/SelfDestructSkills.h"
#include "tests/bosses/BossTest.h"
#include "ui/battlehud/XPDaAppleEffectPanel.h"
#include "ui/framework/UIManager.h"
#include "units/enemies/SimpleEnemyAiBase.h"

namespace {

class G1BossTest : public BossTest {
public:
    // In his arena, without a will of his own, looking forward.
    void MeetPeddler(const Vec3& place) {
        LoadBattle(12)->InvincibleState.SetState(true);
        boss = Scenes::Find<G1BossController>();
        boss->StopAI();
        boss->AIScript()->Destroy();
        boss->object->SetPosition(place);
        boss->object->SetRotation(NoRotation);
        Frames(2);
    }

    Ref<G1BossController> boss;
};

}   // namespace

TEST_F(G1BossTest, EveryBlowCanBeEvaded) {
    Ref<G1BossController> peddler = MakeBoss<G1BossController>("Peddler");
    ExpectTimeToEvade(
        peddler->object,
        {[&] { peddler->UseClap(); }, [&] { peddler->UseSuperDash(); }, [&] { peddler->FlyJump(); }},
        {"Clap", "Shock", "SuperDash", "FlyJump", "FlyJumpGroundAttack"});
}

// It hangs on him, and he leaps by more than a unit in a long frame.
TEST_F(G1BossTest, WhileHeFliesOneSeesWhereHeWillLand) {
    MeetPeddler({0, 0, -5});
    Engine::SetFixedFrameTime(1.0 / 15);
    boss->FlyJump();
    ASSERT_TRUE(RunUntil([&] { return boss->Position().y > 1; }, 3));
    const Vec3 landing{0, 0, 5};
    int frames = 0, seen = 0;
    for (; boss->Position().y > 1; ++frames) {
        std::vector<Danger> dangers = SeeDangers();
        seen += std::ranges::any_of(dangers, [&](const Danger& one) { return one.place.Depth(landing) > 1; });
        Frames(1);
    }
    EXPECT_GT(frames, 10);
    EXPECT_GE(seen, frames - 2) << "it begins a moment after he has taken off";
}

TEST_F(G1BossTest, ATimeStopInHisFlightLeavesTheBlowWhereHeWillLand) {
    MeetPeddler({0, 0, -5});
    SceneObject::New("Time Stop")->Add<TimeStop>()->Begin(PlayerUnit::Current());
    ASSERT_TRUE(RunUntil([] { return UIManager::Instance()->IsPanelShow<XPDaAppleEffectPanel>(); }));
    auto moves = boss->object->GetBelow<G1BossActionMgrComponent>();
    moves->FlyJump(10);
    Run(8);
    EXPECT_LT(Distance(moves->landingBlow->Position(), boss->Position()), 0.5f);
}

TEST_F(G1BossTest, AWallStunsHim) {
    MeetPeddler({0, 0, 10});
    boss->UseSuperDash();
    EXPECT_TRUE(RunUntil([&] { return boss->IsHitWallStuning(); }, 3));
    EXPECT_TRUE(RunUntil([&] { return !boss->IsHitWallStuning(); }, 4));
}

TEST_F(G1BossTest, InHisRageHeFlipsOffTheWall) {
    MeetPeddler({0, 0, 10});
    boss->SetFightState(BossFightState::Mad);
    boss->UseSuperDash();
    EXPECT_FALSE(RunUntil([&] { return boss->IsHitWallStuning(); }, 4));
    EXPECT_NEAR(boss->object->Forward().z, -1, 0.01f);
    EXPECT_NEAR(boss->Position().y, 0, 0.1f);
    EXPECT_NEAR(boss->Position().z, 11.5f, 1.5f);
}

TEST_F(G1BossTest, LapsThatBeginInTheCentreLeaveHimThere) {
    MeetPeddler(Zero);
    boss->RotateDash();
    Run(5);
    EXPECT_LT(Length(boss->Position()), 1);
}

TEST_F(G1BossTest, WithoutHisJetPackHisLapEndsWithItsMarks) {
    MeetPeddler({0, 0, 10});
    boss->RotateDash();
    Run(2);
    ASSERT_FALSE(SeeDangers().empty());
    boss->JetBag->KillSelf();
    Run(0.5f);
    EXPECT_TRUE(SeeDangers().empty());
}

TEST_F(G1BossTest, HisDashWrecksARobotInItsWayButNoPartOfHisOwn) {
    MeetPeddler({0, 0, -12});
    boss->CreateCannonRobot(false);
    Run(4);
    Ref<G1Boss_SummonedUnitBase> robot = Scenes::Find<G1Boss_SummonedUnitBase>();
    robot->object->SetPosition({0, 0, -4});
    boss->UseSuperDash();
    Run(2);
    EXPECT_NEAR(robot->HpPercent(), 0.4f, 0.01f);
    EXPECT_EQ(boss->JetBag->HpPercent(), 1);
    EXPECT_EQ(boss->ShotGun->HpPercent(), 1);
}

TEST_F(G1BossTest, ARobotOfAShowCountsAsAKill) {
    AddPlayer();
    auto robot = Instantiate<G1BossRobot_PM>("ShowCannonRobot", Vec3(5, 0, 5));
    Run(3);
    const int kills = PMC_SpawnEnemy::killCount;
    robot->KillSelf();
    Run(1);
    EXPECT_EQ(PMC_SpawnEnemy::killCount, kills + 1);
}

TEST_F(G1BossTest, ARobotIsThrownWorksAndIsCountedUntilItIsGone) {
    MeetPeddler(Zero);
    boss->CreateLaserRobot(false);
    Run(4);
    Ref<G1Boss_SummonedUnitBase> robot = Scenes::Find<G1Boss_SummonedUnitBase>();
    ASSERT_TRUE(robot);
    EXPECT_GT(robot->Position().z, 3);
    EXPECT_TRUE(robot->Get<SimpleEnemyAiBase>()->Running);
    EXPECT_EQ(boss->SelfActionMgr()->allRobotUnitCount, 1);
    robot->KillSelf();
    Run(1);
    EXPECT_FALSE(robot);
    EXPECT_EQ(boss->SelfActionMgr()->allRobotUnitCount, 0);
}

TEST_F(G1BossTest, ABombRobotGoesOffAlsoWhenItIsWreckedOnItsFuse) {
    MeetPeddler({0, 0, -12});
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->InvincibleState.SetState(false);
    player->object->SetPosition({0, 0.05f, 3});
    boss->CreateBoomRobot(false);
    ASSERT_TRUE(RunUntil([] {
        Ref<SkillBase> bomb = Scenes::Find<Skill_SpiderRoboteBoom>();
        return bomb && bomb->State == SkillBase::SkillRunningState::Affecting;
    }));
    Scenes::Find<G1Boss_SummonedUnitBase>()->KillSelf();
    Run(0.3f);
    EXPECT_FALSE(SeeDangers().empty()) << "it can still be evaded";
    EXPECT_TRUE(RunUntil([&] { return player->HpPercent() < 1; }, 1));
}

TEST_F(G1BossTest, AWreckedRobotIsInNobodysWay) {
    MeetPeddler({0, 0, -12});
    auto robot = Instantiate<G1Boss_SummonedUnitBase>("PeddlerCannonRobot", Vec3(8, 0, 0));
    Run(3);
    robot->KillSelf();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->object->SetPosition(robot->Position() + Right * 0.3f);
    Run(0.2f);
    EXPECT_NEAR(Distance(player->Position(), robot->Position()), 0.3f, 0.1f);
}

TEST_F(G1BossTest, NothingIsFiredFromAnEmptyHand) {
    MeetPeddler(Zero);
    boss->UseShotGun();
    Run(0.5f);
    boss->ShotGun->KillSelf();
    Run(1);
    EXPECT_TRUE(BulletManager::instance->RunningBulletList.empty());
}
