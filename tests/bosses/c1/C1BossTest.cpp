#include "bosses/c1/C1BossController.h"
#include "bosses/c1/C1BossCore.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"
#include "props/PropTavrekController.h"
#include "tests/bosses/BossTest.h"

namespace {

class C1BossTest : public BossTest {
public:
    static Ref<C1BossController> MakeRobot() {
        Ref<SceneObject> floor = SceneObject::New("Floor");
        floor->SetPosition({0, -0.5f, 0});
        floor->Add<BoxCollider>()->SetSize({200, 1, 200});
        return MakeBoss<C1BossController>("C1");
    }
    // In its battle, but without a will of its own.
    Ref<C1BossController> LoadRobot() {
        player = LoadBattle(9);
        Ref<C1BossController> boss = Scenes::Find<C1BossController>();
        boss->StopAI();
        return boss;
    }

    Ref<PlayerUnit> player;
};

}   // namespace

TEST_F(C1BossTest, DashAndChargeGoAsFarAsTheyAreTold) {
    Ref<C1BossController> boss = MakeRobot();
    boss->object->SetPosition({0, 0, -17});   // the charge ends at the fence
    boss->Dash(15);
    Run(3);
    EXPECT_NEAR(boss->Position().z, -2, 0.5f);
    EXPECT_FALSE(boss->BaseAnimator->Bool("_dashing"));
    boss->DashAtk(12, 0.6f);
    Run(4);
    EXPECT_NEAR(boss->Position().z, 10, 0.8f);
    boss->DashAtk(14, 2.8f);   // the blow ends it half way
    Run(4);
    EXPECT_NEAR(boss->Position().z, 17, 1);
}

TEST_F(C1BossTest, ThePilotLeavesOnceAndRepairsItWhenHeHasWalkedBack) {
    Ref<C1BossController> boss = LoadRobot();
    boss->bossUnit->SetHpPercent(0.5f);
    boss->BreakDown();
    boss->BreakDown();
    Run(1);
    EXPECT_EQ(Scenes::FindAll<PropTavrekController>().size(), 1u);
    EXPECT_FALSE(boss->ControlClient->object->IsActive());

    ASSERT_TRUE(RunUntil([&] { return boss->IsControlClientAlive(); }, 30));
    EXPECT_TRUE(boss->ControlClient->object->IsActive());
    EXPECT_EQ(boss->ControlClient->HpPercent(), 1);
    EXPECT_NEAR(boss->bossUnit->HpPercent(), 0.7f, 0.06f);   // the drones shoot meanwhile
}

TEST_F(C1BossTest, TheRobotMayTakeItsPilotInTheMomentWhenHeGetsUp) {
    Ref<C1BossController> boss = LoadRobot();
    const Vec3 landing(0, 0.05f, 8);
    for (int frames = 46; frames < 52; ++frames) {
        boss->object->SetPosition({0, 0, -12});
        Ref<PropTavrekController> pilot = Instantiate<PropTavrekController>("Prop_Tavrek", landing);
        pilot->OnPlayerThrowStart();
        Frames(frames);
        boss->object->SetPosition(Flat(landing));
        Run(0.3f);
        EXPECT_FALSE(pilot);
    }
}

TEST_F(C1BossTest, ThrownOnceThePilotComesBackThrownAgainHeStaysInTheStands) {
    Ref<C1BossController> boss = LoadRobot();
    for (bool comesBack : {true, false}) {
        boss->BreakDown();
        Ref<SceneObject> fighter = Instantiate("practised");
        ASSERT_TRUE(RunUntil([&] { return player->HasBossItemSkill(); }, 10));
        ASSERT_TRUE(RunUntil([&] { return !player->HasBossItemSkill(); }, 10));
        fighter->Destroy();
        Run(12);
        EXPECT_TRUE(Scenes::FindAll<PropTavrekController>().empty());
        EXPECT_EQ(boss->IsControlClientAlive(), comesBack);
    }
}

TEST_F(C1BossTest, ABeatenRobotIsNotRepaired) {
    Ref<C1BossController> boss = LoadRobot();
    boss->BreakDown();
    boss->bossUnit->SetDead();
    boss->OnTavrekBack();
    EXPECT_TRUE(boss->bossUnit->IsDead());
}

TEST_F(C1BossTest, MissilesSeekThePlayerAlsoWithOneLauncherGone) {
    Ref<C1BossController> boss = LoadRobot();
    boss->BackLauncherLeftPart->KillSelf();
    boss->BackLauncherShoot();
    EXPECT_TRUE(RunUntil([&] { return player->HpPercent() < 1; }, 8));
}

TEST_F(C1BossTest, EveryBlowLeavesTimeToEvade) {
    Ref<C1BossController> boss = MakeRobot();
    ExpectTimeToEvade(
        boss->object,
        {[&] { boss->Clap(); }, [&] { boss->UseFistAttack(); }, [&] { boss->ComboAtk(); },
         [&] { boss->UseSlashAttack(); }, [&] { boss->Dash(10); }, [&] { boss->DashAtk(10, 0.55f); }},
        {"Clap", "FA1", "FA2", "FA3", "A1", "A2", "A3", "SlashAttack", "Dash", "DashAtk"});
}
