#include "bosses/PiecesController.h"
#include "bosses/Poison_Onground.h"
#include "bosses/boss2/Boss2ActionMgrComponent.h"
#include "bosses/boss2/Boss2Controller.h"
#include "bosses/boss2/DetectTougue.h"
#include "bosses/moves/Lob.h"
#include "core/time/TimeManager.h"
#include "core/util/EngineExtendAPI.h"
#include "devtools/fighter/DangerSight.h"
#include "player/PlayerUnit.h"
#include "tests/bosses/BossTest.h"

class Boss2Test : public BossTest {
public:
    // In the middle of its arena, without a will of its own.
    void Meet() {
        player = LoadBattle(2);
        molt = Scenes::Find<Boss2Controller>();
        molt->StopAI();
        player->object->SetPosition({15, 0.05f, -8});
        Run(6);
        molt->object->SetPosition(Zero);
        molt->object->SetRotation(NoRotation);
    }
    void StandAt(float distance) {
        player->object->SetPosition({0, 0.05f, distance});
        player->SetHpPercent(1);
        Frames(2);
    }
    bool IsHeld() const { return molt->object->GetBelow<DetectTougue>()->getPreyed; }

    Ref<PlayerUnit> player;
    Ref<Boss2Controller> molt;
};

TEST_F(Boss2Test, EveryBlowLeavesTimeToEvade) {
    molt = MakeBoss<Boss2Controller>("Boss2");
    ExpectTimeToEvade(
        molt->object,
        {[&] { molt->UseClawAttack(); }, [&] { molt->UseTailAtkBack(); }, [&] { molt->TailAttackBack(); },
         [&] { molt->UseTailAtkBackWithRock(); }, [&] { molt->TailAttackFront(); }, [&] { molt->UseFire(); },
         [&] { molt->UseDashJump(); }},
        {"ClawAtk", "TailAtkBack", "TailAtkBackWithRock", "BrownTailAtkFront", "BrownTailAtkFrontMid",
         "BrownTailAtkFrontEnd", "Fire", "DashJump"});
}

TEST_F(Boss2Test, InSlowMotionItStrikesAsSlowlyAsOthers) {
    molt = MakeBoss<Boss2Controller>("Boss2");
    TimeManager::instance->GetTimeGroupByName("Boss").TimeGroupAddChangeTimeScale("aiming", 0.2f);
    molt->UseDashJump();
    Run(1);
    EXPECT_FLOAT_EQ(molt->bossUnit->Animator()->speed, 0.2f);
}

TEST_F(Boss2Test, InItsLastSkinItHurriesAlsoAfterASlowMotion) {
    molt = MakeBoss<Boss2Controller>("Boss2");
    molt->SetStatusLevel(3);
    Ref<Animator> animator = molt->bossUnit->Animator();
    animator->SetBool("Moving", true);
    ASSERT_TRUE(RunUntil([&] { return animator->Current().Is("Move"); }));
    EngineExtendAPI::SlowDown("a part breaks", 0.08f, 0.2f);
    Run(0.3f);
    const StateInfo before = animator->Current();
    Run(1);
    EXPECT_NEAR((animator->Current().time - before.time) * before.length, 1.3f, 0.05f);
}

TEST_F(Boss2Test, EachSkinIsShedOnceAndLeavesASmallerLizard) {
    Ref<Boss2Controller> boss = MakeBoss<Boss2Controller>("Boss2");
    float length = boss->Get<BoxCollider>()->Size().z;
    boss->SetToNextStatusLevel();
    EXPECT_FALSE(boss->firstPieces->object->Parent());
    EXPECT_TRUE(boss->secondPieces->object->Parent());
    boss->SetToNextStatusLevel();
    boss->SetToNextStatusLevel();
    EXPECT_EQ(boss->StatusLevel(), 3);
    EXPECT_NEAR(boss->Get<BoxCollider>()->Size().z, length * 0.49f, 0.001f);
}

TEST_F(Boss2Test, ThePounceCarriesItEightUnits) {
    Ref<Boss2Controller> boss = MakeBoss<Boss2Controller>("Boss2");
    boss->UseDashJump();
    Run(2.5f);
    EXPECT_NEAR(boss->Position().z, 8, 0.5f);
}

TEST_F(Boss2Test, TheTongueReelsThePlayerInForABiteAndLetsGo) {
    Meet();
    for (auto [skin, distance] : {std::pair{1, 10.0f}, {1, 3.9f}, {2, 7.0f}, {3, 2.2f}}) {
        SCOPED_TRACE(distance);
        molt->SetStatusLevel(skin);
        Run(7);   // until he is up again, and the poison gone
        StandAt(distance);
        molt->PreyAttack();
        ASSERT_TRUE(RunUntil([&] { return IsHeld(); }, 2));
        Run(0.8f);
        EXPECT_LT(player->Position().z, 5);
        Run(0.6f);
        EXPECT_FALSE(IsHeld());
        EXPECT_LT(player->HpPercent(), 1);
    }
}

TEST_F(Boss2Test, TheRockGrowsHeavierWithTheLizardsLevel) {
    Meet();
    StandAt(10);
    molt->bossUnit->ResetDefaultStatus(1000, 100);
    int before = player->HpCurrent();
    molt->TargetEnemy = player;
    molt->ThrowRock();
    ASSERT_TRUE(RunUntil([&] { return player->HpPercent() < 1; }, 5));
    EXPECT_GT(before - player->HpCurrent(), 100);
}

TEST_F(Boss2Test, TheTongueMissesWhoeverIsInvincible) {
    Meet();
    StandAt(10);
    player->InvincibleState.SetState(true);
    molt->PreyAttack();
    EXPECT_FALSE(RunUntil([&] { return IsHeld(); }, 4));
    EXPECT_EQ(molt->ActionManager()->preyStatus, Boss2ActionMgrComponent::PreyStatus::Failed);
}

TEST_F(Boss2Test, TheRollEndsSoonAfterItHasHit) {
    Meet();
    StandAt(8);
    molt->UseRollRush();
    ASSERT_TRUE(RunUntil([&] { return molt->IsRollingAtkWorking(); }, 2));
    ASSERT_TRUE(RunUntil([&] { return player->HpPercent() < 1; }, 3));
    EXPECT_FALSE(molt->ActionManager()->isRollEnd);
    Run(0.7f);
    EXPECT_TRUE(molt->ActionManager()->isRollEnd);
    EXPECT_TRUE(molt->Get<BoxCollider>()->IsEnabled());
}

TEST_F(Boss2Test, ItsRockLiesInARedCircleAndHurtsThereWhenItBursts) {
    for (auto [away, isHurt] : {std::pair{1.6f, true}, {2.8f, false}}) {
        if (!molt) Meet();
        StandAt(12);
        Vec3 aim = player->Position();
        molt->ThrowRock();
        Run(0.5f);   // in which he leaves the place
        player->object->SetPosition(aim + Vec3(6, 0, 0));
        Run(1.5f);
        Ref<LandingMark> rock = Scenes::Find<LandingMark>();
        ASSERT_TRUE(rock);
        EXPECT_NEAR(rock->Position().y, 0.2f, 0.3f);
        player->object->SetPosition(rock->Position() + Vec3(away, 0, 0));
        EXPECT_EQ(player->HpPercent(), 1);
        Run(1.8f);
        EXPECT_EQ(player->HpPercent() < 1, isHurt) << away;
    }
}

TEST_F(Boss2Test, ItsToxinComesDownInItsCircle) {
    Meet();
    molt->SetStatusLevel(2);
    Run(7);
    StandAt(14);
    molt->UseToxinAttack();
    ASSERT_TRUE(RunUntil([] { return bool(Scenes::Find<LandingMark>()); }, 3));
    Frames(2);
    const std::vector<Danger> marks = SeeDangers();
    player->object->SetPosition({6, 0.05f, 14});
    ASSERT_TRUE(RunUntil([] { return bool(Scenes::Find<Poison_Onground>()); }, 3));
    const Vec3 poison = Flat(Scenes::Find<Poison_Onground>()->Position());
    EXPECT_TRUE(std::ranges::any_of(
        marks, [&](const Danger& mark) { return Distance(mark.place.Middle(), poison) < 1; }));
}
