#include "bosses/e1/E1BossController.h"
#include "bosses/e1/E1BossCore.h"
#include "bosses/e1/E1BossShieldPart.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/trees/BehaviourTree.h"
#include "tests/bosses/BossTest.h"

namespace {

class E1BossTest : public BossTest {
public:
    E1BossTest() {
        Ref<SceneObject> floor = SceneObject::New("Floor");
        floor->SetPosition({0, -0.5f, 0});
        floor->Add<BoxCollider>()->SetSize({200, 1, 200});
        boss = MakeBoss<E1BossController>("E1");
        core = boss->Get<E1BossCore>();
    }
    void Strike(int power) {
        UnitDamageInfo info = Blow(core, 1, attacker);
        info.HitPower = power;
        core->ReceiveDamage(info);
    }
    bool TreeKnows(const char* variable) { return boss->AIScript()->Variable(variable).AsBool(); }

    Ref<UnitBase> attacker = MakeUnit("Attacker", 100, {0, 0, 30});
    Ref<E1BossController> boss;
    Ref<E1BossCore> core;
};

}   // namespace

TEST_F(E1BossTest, ARaisedShieldStopsEveryHitUntilTheParryIsOver) {
    core->shield->SetIsDefending(true);
    core->shield->SetIsDefending(true);
    Strike(30);
    EXPECT_EQ(core->HpPercent(), 1);
    EXPECT_FALSE(core->isHitFly());
    EXPECT_TRUE(TreeKnows("IsDefending"));
    Run(2.5f);
    EXPECT_FALSE(TreeKnows("IsDefending"));
    EXPECT_EQ(core->InvincibleState.StateCount(), 0);

    core->shield->SetIsDefending(true);
    core->shield->KillSelf();
    EXPECT_EQ(core->InvincibleState.StateCount(), 0);
    EXPECT_FALSE(core->shield->openEffect->IsActive());
}

// He would attack behind it, and nobody could touch him.
TEST_F(E1BossTest, WhoHasBegunAnAttackRaisesNoShield) {
    boss->UseTrippleStab();
    ASSERT_TRUE(RunUntil([&] { return boss->BaseAnimator->Next().Is("TrippleStab"); }, 1));
    for (int hit = 0; hit < 10; ++hit) Strike(5);
    EXPECT_FALSE(core->shield->isDefending());
    EXPECT_FALSE(TreeKnows("IsStiff"));
}

TEST_F(E1BossTest, WithoutItsShieldLightHitsStaggerItAndHeavyOnesSendItFlying) {
    core->shield->KillSelf();
    Strike(10);
    EXPECT_TRUE(TreeKnows("IsStiff"));
    Run(0.2f);
    Strike(11);
    EXPECT_FALSE(core->isHitFly()) << "not while it staggers";
    Run(1.5f);
    Strike(11);
    EXPECT_TRUE(TreeKnows("IsHitFly"));
    EXPECT_FALSE(TreeKnows("IsStiff"));
    boss->GetUp();
    Run(4);
    EXPECT_LT(boss->Position().z, -3);
    EXPECT_FALSE(core->isHitFly());
}

TEST_F(E1BossTest, InItsRageNothingShakesItAndItsGlowDoesNotOutliveIt) {
    MaterialPointer glow = Material::Find("E1Glow");
    const float calm = glow->color.b;
    core->shield->KillSelf();
    boss->Rampage();
    Run(4);
    Strike(30);
    EXPECT_FALSE(core->isHitFly());
    EXPECT_NE(glow->color.b, calm);
    boss->object->Destroy();
    Frames(2);
    EXPECT_EQ(glow->color.b, calm);
}

TEST_F(E1BossTest, OnlyADanceThatIsPlayedToItsEndSucceeds) {
    boss->UsePerformance();
    Run(1);
    core->Stiff();
    Run(1.5f);
    EXPECT_TRUE(boss->m_PerformanceFail);
    EXPECT_FALSE(boss->m_PerformanceSuccess);
    boss->UsePerformance();
    Run(4);
    EXPECT_TRUE(boss->m_PerformanceSuccess);
    EXPECT_FALSE(boss->m_PerformanceFail);
}

TEST_F(E1BossTest, TheReverseDashGoesTwentyUnitsBackFirst) {
    boss->UseReverseDashStab(attacker->object);
    Run(3);
    EXPECT_NEAR(boss->Position().z, 20, 0.5f);
    EXPECT_LT(boss->object->Forward().z, -0.99f);
}

TEST_F(E1BossTest, EveryBlowLeavesTimeToEvade) {
    Ref<SceneObject> target = SceneObject::New("Target");
    target->SetPosition({0, 0, 15});
    ExpectTimeToEvade(
        boss->object,
        {[&] { boss->UseTrippleStab(); }, [&] { boss->UseDashStab(); }, [&] { boss->UseRotateDance(); },
         [&] { boss->UseFeintJump(target); }, [&] { boss->BaseAnimator->Play("GetUp"); }},
        {"TrippleStab", "DashStab", "RotateDance", "FeintJump", "GetUpAttack"});
}
