#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "bosses/boss11/Boss11ActionManager.h"
#include "bosses/boss11/Boss11Controller.h"
#include "bosses/boss11/Boss11Core.h"
#include "bosses/boss11/Boss11FlySword.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/trees/BehaviourTree.h"
#include "player/PlayerUnit.h"
#include "tests/bosses/BossTest.h"

namespace {

class Boss11Test : public BossTest {
public:
    // In his arena, without a will of his own.
    void MeetMaster(int flySwords) {
        player = LoadBattle(11);
        boss = Scenes::Find<Boss11Controller>();
        boss->StopAI();
        boss->AIScript()->Destroy();
        player->InvincibleState.SetState(true);
        actions = boss->object->GetBelow<Boss11ActionManager>();
        for (int i = 0; i < flySwords; ++i) actions->KeyEvent_AddFlySword();
        Run(1);
    }
    float DistanceOf(Ref<SceneObject> sword) const { return Distance(sword->Position(), boss->Position()); }

    Ref<PlayerUnit> player;
    Ref<Boss11Controller> boss;
    Ref<Boss11ActionManager> actions;
};

}   // namespace

TEST_F(Boss11Test, EveryBlowCanBeEvaded) {
    Ref<Boss11Controller> master = MakeBoss<Boss11Controller>("Boss11");
    auto stagger = [&] { master->Stiff(); };
    auto cutThrice = [&] { master->TripleAttack(); };
    ExpectTimeToEvade(
        master->object,
        {[&] { master->Spike(); }, cutThrice, stagger, [&] { master->DoubleAttack(); },
         [&] { master->HeavyAttack(); }, stagger, cutThrice, stagger, [&] { master->ConsistentAttack(); },
         [&] { master->StarDashAttack(); }, [&] { master->ShadowAttack(); }, [] {}},
        {"Spike", "TripleAttack_LongSword", "TripleAttack_LongSword_Fly", "DoubleAttackVertical",
         "DoubleAttackHorizontal", "HeavyAttack", "TripleAttack_FlySword", "TripleAttack_FlySword_Fly",
         "ConsistentAttack", "StarDashAttack", "ShadowAttack"});
}

TEST_F(Boss11Test, EachStaggerCostsHimASwordAndTheFlyingOnesFallToThePlayer) {
    MeetMaster(5);
    boss->AddAnotherFlySword();
    Run(2);
    EXPECT_EQ(boss->FlySwordCount(), 5);
    auto stagger = [&] {
        boss->Stiff();
        Run(4);
    };
    stagger();
    EXPECT_FALSE(boss->boss11Core()->IsLongSwordAlive());
    EXPECT_TRUE(boss->boss11Core()->IsHeavySwordAlive());
    stagger();
    EXPECT_FALSE(boss->boss11Core()->IsHeavySwordAlive());
    actions->KeyEvent_TripleAttackStartFlySword();
    stagger();
    EXPECT_EQ(boss->FlySwordCount(), 0);
    EXPECT_EQ(boss->flySwordUsableByPlayerCount, 5);
    EXPECT_EQ(actions->flySwordModelTrans->ChildCount(), 0);
}

TEST_F(Boss11Test, ASwordThatIsStruckLeavesTheRingAlsoAfterAnEarlierVolley) {
    MeetMaster(2);
    actions->KeyEvent_FlySwordAttack();
    Run(5);
    Ref<SceneObject> struck = boss->flySwordList[0], other = boss->flySwordList[1];
    actions->KeyEvent_FlySwordSurroundingAttack();
    Run(1.5f);
    struck->Get<UnitPart>()->ReceiveDamage(Blow(struck->Get<UnitPart>(), 1, player));
    Run(2);
    EXPECT_TRUE(struck->Get<BehaviourTree>()->IsEnabled());
    EXPECT_FALSE(other->Get<BehaviourTree>()->IsEnabled());
    EXPECT_NEAR(DistanceOf(other), 5.5f, 1) << "as wide as its mark";
    Run(4);
    EXPECT_TRUE(other->Get<BehaviourTree>()->IsEnabled());
}

TEST_F(Boss11Test, LungesAtTheWallLeaveHimInTheArena) {
    MeetMaster(0);
    boss->object->SetPosition({0, 0, 14});
    for (float heading : {0.0f, 60.0f, 0.0f}) {
        boss->object->SetEuler({0, heading, 0});
        boss->Spike();
        Run(2.5f);
        EXPECT_LT(Length(boss->Position()), 20);
    }
}

TEST_F(Boss11Test, AVolleyGoesOnWhenOneOfItsSwordsBreaks) {
    MeetMaster(3);
    Ref<Boss11FlySword> last = boss->flySwordList[2]->Get<Boss11FlySword>();
    actions->KeyEvent_FlySwordAttack();
    boss->flySwordList[1]->Get<UnitPart>()->KillSelf();
    Run(1.2f);
    EXPECT_TRUE(last->animator->Bool("IsStopped"));
}

TEST_F(Boss11Test, AStaggerEndsTheAttackOfHisShadows) {
    MeetMaster(0);
    boss->ShadowAttack();
    Run(1);
    boss->Stiff();
    Run(1.5f);
    const Vec3 place = boss->Position();
    EXPECT_TRUE(boss->agent()->IsRunning());
    Run(5);
    EXPECT_EQ(boss->Position(), place);
    EXPECT_FALSE(boss->BaseAnimator->Bool("ShadowAttack")) << "the next one would begin with the charge";
    EXPECT_TRUE(BulletManager::instance->RunningBulletList.empty());
}
