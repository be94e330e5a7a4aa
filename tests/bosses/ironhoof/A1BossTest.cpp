#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "bosses/ironhoof/A1BossController.h"
#include "bosses/ironhoof/A1BossGunControls.h"
#include "bosses/ironhoof/A1BossParts.h"
#include "devtools/fighter/DangerSight.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/trees/BehaviourTree.h"
#include "player/PlayerUnit.h"
#include "skills/automatic/SelfDestructSkills.h"
#include "tests/bosses/BossTest.h"
#include "units/enemies/EnemyBase.h"

namespace {

// In its arena, in the middle, and doing only what it is told.
class A1BossTest : public BossTest {
public:
    A1BossTest() : player(LoadBattle(4)), mech(Scenes::Find<A1BossController>()) {
        mech->AIScript()->Stop();
        mech->StopMove();
        mech->object->SetPosition(Zero);
        mech->object->SetRotation(NoRotation);
        player->object->SetPosition({0, 0.05f, 12});
        Run(3);
        player->SetHpPercent(1);
        for (const Ref<GunBase>& gun : mech->object->GetAllBelow<GunBase>()) {
            gun->OnFireStarted.Add(mech, [this] { ++bursts; });
        }
    }

    // Of a spider that has come up to the player.
    void LightAFuse() {
        mech->SummonSomeRobots();
        ASSERT_TRUE(RunUntil([] {
            return std::ranges::any_of(Scenes::FindAll<Skill_SpiderRoboteBoom>(), [](const auto& bomb) {
                return bomb->State == SkillBase::SkillRunningState::Affecting;
            });
        }));
    }

    Ref<PlayerUnit> player;
    Ref<A1BossController> mech;
    int bursts = 0;
};

class A1BossFairnessTest : public BossTest {};

}   // namespace

TEST_F(A1BossFairnessTest, EveryStompCanBeEvaded) {
    Ref<A1BossController> mech = MakeBoss<A1BossController>("Ironhoof");
    std::vector<std::function<void()>> moves;
    for (float leg : {0.0f, 1.0f, 2.0f, 3.0f}) {
        moves.push_back([=] {
            mech->BaseAnimator->SetFloat("Stamp", leg);
            mech->UseMove("StampAttack");
        });
    }
    moves.push_back([=] {
        mech->UseMove("SpinUp");
        mech->CallLater("StartShowSmoke", 0.8f);
    });
    ExpectTimeToEvade(mech->object, moves,
                      {"StampAttackLF", "StampAttackRF", "StampAttackLB", "StampAttackRB", "SidePush"});
}

TEST_F(A1BossTest, StompsWithTheFootNearestToThePlayer) {
    player->object->SetPosition({-3, 0.05f, -4});
    mech->Trimple();
    Run(1.5f);
    EXPECT_EQ(mech->BaseAnimator->Float("Stamp"), 2);
    EXPECT_LT(player->HpPercent(), 1);
}

TEST_F(A1BossTest, LandsWhereThePlayerStoodAndThrowsHimUp) {
    mech->JumpToTarget(player->object);
    ASSERT_TRUE(RunUntil([&] { return mech->Position().y > 5; }, 2));
    ASSERT_TRUE(RunUntil([&] { return player->IsHitFlying(); }, 2));
    EXPECT_LT(Distance(mech->Position(), Vec3(0, 0, 12)), 0.1f);
    EXPECT_LT(player->HpPercent(), 1);
    Run(0.15f);
    EXPECT_TRUE(mech->landingMark->FindChild("Mark")->IsActive()) << "the wave outlasts its mark";
}

TEST_F(A1BossTest, SteamThrowsWithoutHurting) {
    player->object->SetPosition({0, 0.05f, 4.5f});
    mech->ShockWaveWithWarnning();
    ASSERT_TRUE(RunUntil([&] { return player->IsHitFlying(); }, 1));
    EXPECT_EQ(player->HpPercent(), 1);
}

TEST_F(A1BossTest, BrokenDownItFiresNothingUntilItHasRebooted) {
    mech->ExcuteEvent("BreakDown", nullptr);
    mech->FireGatlin();
    mech->FireMainGun();
    Run(2);
    EXPECT_EQ(bursts, 0);
    mech->ExcuteEvent("ReBoot", nullptr);
    Run(2.1f);
    mech->FireGatlin();
    mech->FireMainGun();
    Run(2);
    EXPECT_EQ(bursts, 3);
}

TEST_F(A1BossTest, KilledWhileItRebootsItStaysDown) {
    mech->BreakDown();
    Run(1);
    mech->ReBoot();
    Run(0.5f);
    mech->bossUnit->SetDead();
    Run(3);
    EXPECT_FALSE(mech->agent()->IsEnabled());
    EXPECT_FALSE(mech->RootCollider->IsEnabled());
}

TEST_F(A1BossTest, ThreeSalvosNeedTheRack) {
    player->InvincibleState.SetState(true);
    mech->FireThreeConsistMissles();
    Run(5);
    EXPECT_EQ(bursts, 3);
    mech->object->GetBelow<A1BossMissileLauncherControl>()->Get<UnitPart>()->SetDead();
    mech->FireThreeConsistMissles();
    Run(5);
    EXPECT_EQ(bursts, 3);
}

TEST_F(A1BossTest, CallsSixSpidersAsDangerousAsItselfIntoARing) {
    mech->bossUnit->ResetDefaultStatus(1000, 100);
    mech->SummonSomeRobots();
    std::vector<Ref<EnemyBase>> spiders = Scenes::FindAll<EnemyBase>();
    EXPECT_EQ(spiders.size(), 6u);
    for (const Ref<EnemyBase>& spider : spiders) EXPECT_NEAR(Length(Flat(spider->Position())), 5, 0.1f);
    EXPECT_TRUE(RunUntil([&] { return player->HpPercent() < 1; }));
    EXPECT_LT(player->HpPercent(), 0.8f);
}

TEST_F(A1BossTest, ASpiderThatIsWreckedOnItsFuseStillShowsWhereItBursts) {
    LightAFuse();
    for (const Ref<EnemyBase>& spider : Scenes::FindAll<EnemyBase>()) spider->SetDead();
    Run(0.3f);
    EXPECT_FALSE(SeeDangers().empty());
    EXPECT_TRUE(RunUntil([&] { return player->HpPercent() < 1; }, 1));
}

TEST_F(A1BossTest, ASpiderWhoseFuseTheSwordPutsOutShowsNoBlast) {
    LightAFuse();
    for (const Ref<EnemyBase>& spider : Scenes::FindAll<EnemyBase>()) {
        UnitDamageInfo blow = Blow(spider, 100, player);
        blow.HitPower = 10;
        spider->ReceiveDamage(blow);
    }
    Run(0.2f);
    EXPECT_TRUE(SeeDangers().empty());
    Run(1);
    EXPECT_EQ(player->HpPercent(), 1);
}

TEST_F(A1BossTest, AWeaponThatBreaksDuringItsBellowOnlyDelaysItsRage) {
    mech->bossUnit->SetHpPercent(0.48f);
    mech->AIScript()->SetVariable("nextStall", 0);   // it breaks down for its weapons only
    mech->StartAI();
    ASSERT_TRUE(RunUntil([&] { return mech->BaseAnimator->Current().Is("Provocation"); }, 20));
    mech->bossUnit->UnitPartList().back()->SetDead();
    EXPECT_EQ(mech->FightState(), BossFightState::Normal);
    EXPECT_TRUE(RunUntil([&] { return mech->FightState() == BossFightState::Mad; }, 20));
}
