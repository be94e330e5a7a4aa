#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "bosses/boss1/Boss1ActionManager.h"
#include "bosses/boss1/Boss1Controller.h"
#include "bosses/boss1/Boss1Core.h"
#include "engine/animation/Animator.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "tests/bosses/BossTest.h"
#include "units/hitboxes/AtkHelperObj.h"

namespace {

class Boss1Test : public BossTest {
public:
    static Ref<Boss1Controller> MakeGiant() { return MakeBoss<Boss1Controller>("Boss1"); }
    static Ref<Boss1ActionManager> ActionsOf(Ref<Boss1Controller> boss) {
        return boss->object->GetBelow<Boss1ActionManager>();
    }
    static Ref<Boss1Core> CoreOf(Ref<Boss1Controller> boss) { return boss->Get<Boss1Core>(); }
    // When a sound was posted, in real seconds.
    static std::vector<double> TimesOf(const std::string& sound) {
        std::vector<double> times;
        for (const Sound::Posted& posted : Sound::PostedSounds()) {
            if (posted.event == sound) times.push_back(posted.time);
        }
        return times;
    }
    static std::vector<Ref<SceneObject>> ThrownHammers() {
        std::vector<Ref<SceneObject>> found;
        for (const Ref<Body>& body : Scenes::FindAll<Body>()) {
            if (body->object->TemplateName() == "Boss1SmallHammer") found.push_back(body->object);
        }
        return found;
    }
};

}   // namespace

TEST_F(Boss1Test, WalksAtThePaceOfBossesUntilItIsStoppedOrPaused) {
    Ref<Boss1Controller> boss = MakeGiant();
    TimeManager::instance->GetTimeGroupByName("Boss").TimeGroupAddChangeTimeScale("test", 0.5f);
    boss->KeepMoveForward(10);
    Run(1);
    EXPECT_NEAR(boss->Position().z, 5, 0.11f);
    boss->KeepMoveBack(10);
    Run(1);
    EXPECT_NEAR(boss->Position().z, 0, 0.21f);

    float here = boss->Position().z;
    boss->JustMove(10);   // against the way back
    Run(0.5f);
    boss->KeepMoveForward(10);
    boss->StopMove();
    Run(0.5f);
    boss->KeepMoveForward(10);
    boss->PauseAI();
    Run(0.5f);
    EXPECT_FLOAT_EQ(boss->Position().z, here);
    EXPECT_FALSE(boss->BaseAnimator->Bool("IsMoving"));
}

TEST_F(Boss1Test, ABlowIsHeardLongBeforeItFalls) {
    Ref<Boss1Controller> boss = MakeGiant();
    boss->BaseAnimator->SetTrigger("Slap");
    Run(1.5f);
    std::vector<double> warnings = TimesOf("Play_Boss1_WindUp"), blows = TimesOf("Play_Boss1_Pound");
    ASSERT_EQ(warnings.size(), 1u);
    ASSERT_EQ(blows.size(), 1u);
    EXPECT_GT(blows[0] - warnings[0], 0.9);
}

TEST_F(Boss1Test, LeapsAsFarAsTheWallLetsIt) {
    struct Case {
        float wall, wanted, way;
    };   // wall 0: there is none
    for (const Case& one : {Case{10, 8, 6.8f}, Case{10, 5, 5}, Case{2, 5, 0}, Case{0, 8, 8}}) {
        Ref<SceneObject> wall = MakeWall(one.wall);
        wall->SetActive(one.wall > 0);
        Ref<Boss1Controller> boss = MakeGiant();
        boss->UseJump(one.wanted, 3);
        Run(1.1f);
        EXPECT_GT(boss->Position().y, 2) << one.wanted;
        EXPECT_NEAR(boss->object->FindBelow("JumpAttack")->Position().z, one.way, 0.01f)
            << "the blow waits there";
        Run(1);
        EXPECT_NEAR(boss->Position().z, one.way, 0.01f);
        EXPECT_NEAR(boss->Position().y, 0, 0.01f);
        boss->object->Destroy();
        wall->Destroy();
        Frames(2);
    }
}

TEST_F(Boss1Test, ComesDownWhenItFallsInTheMiddleOfALeap) {
    MakeObject<PlayerManager>();
    Instantiate("Player", Vec3(0, 0, -5));
    for (float inTheAir : {0.1f, 0.5f, 0.9f}) {
        Ref<Boss1Controller> boss = MakeGiant();
        boss->KeepMoveForward(5);
        boss->UseJump(8, 3);
        Run(0.6f + inTheAir);
        CoreOf(boss)->SetDead();
        Run(1.5f);   // in slow motion at first
        Vec3 place = boss->Position();
        EXPECT_NEAR(place.y, 0, 0.01f) << inTheAir;
        Run(1.5f);
        EXPECT_LT(Distance(boss->Position(), place), 0.01f) << inTheAir;
        boss->object->Destroy();
        Frames(2);
    }
}

TEST_F(Boss1Test, ThrowsEachHammerOnceAndTheOthersAwayWhenItRages) {
    Ref<Boss1Controller> boss = MakeGiant();
    ActionsOf(boss)->KeyEvent_ThrowSmallHammers_L();
    ActionsOf(boss)->KeyEvent_ThrowSmallHammers_L();
    ASSERT_EQ(ThrownHammers().size(), 1u);
    Ref<SceneObject> thrown = ThrownHammers()[0];
    float from = thrown->Position().z;
    Run(0.2f);
    EXPECT_NEAR(thrown->Position().z, from + 4, 0.5f);
    Ref<SceneObject> hitBox = boss->object->FindBelow("FlyHammer_L");
    EXPECT_EQ(hitBox->Position(), thrown->Position());

    ActionsOf(boss)->KeyEvent_ThrowSmallHammers();   // the right one is still in its hand
    EXPECT_EQ(ThrownHammers().size(), 2u);
    Run(0.9f);
    EXPECT_LT(ThrownHammers()[1]->Position().z, -24);
    EXPECT_FALSE(CoreOf(boss)->rightHammer->Get<MeshRenderer>()->IsEnabled());
}

TEST_F(Boss1Test, NineSoundsBelongToASpin) {
    Ref<Boss1Controller> boss = MakeGiant();
    double start = Time::Real();
    ActionsOf(boss)->KeyEvent_HugeHammerRotatePlaySound();
    Run(4);
    std::vector<double> times = TimesOf("Play_Boss1_Spin");
    ASSERT_EQ(times.size(), 9u);
    EXPECT_NEAR(times.front() - start, 0.3, 0.03);
    EXPECT_NEAR(times.back() - start, 2.7, 0.03);
}

TEST_F(Boss1Test, TheHugeHammerTakesARealSecondToCome) {
    Ref<Boss1Controller> boss = MakeGiant();
    Time::SetScale(0.1f);
    double start = Time::Real();
    ActionsOf(boss)->KeyEvent_GetBigHammers();
    Run(1.5f);
    Time::SetScale(1);
    std::vector<double> times = TimesOf("Play_Boss1_HugeHammer");
    ASSERT_EQ(times.size(), 1u);
    EXPECT_NEAR(times[0] - start, 1, 0.03);
}

TEST_F(Boss1Test, TheHugeHammerLeavesTheGroundCracked) {
    Ref<Boss1Controller> boss = MakeGiant();
    boss->Rampage();
    Run(0.5f);
    boss->UseBigSmash();
    Run(3.5f);
    auto crater = boss->object->FindBelow("Crater")->GetAllBelow<ParticleSystem>(Which::All);
    EXPECT_FALSE(crater.back()->Particles().empty());
}

TEST_F(Boss1Test, ChallengesGiveItHeavierBlowsOrHammersThatHold) {
    struct Case {
        int variant;
        bool isHeavier, canBreak;
    };
    for (const Case& one : {Case{0, false, true}, Case{1, true, true}, Case{2, false, false}}) {
        BattleManager::challengeBattleIndex = one.variant;
        Ref<Boss1Controller> boss = MakeGiant();
        ActionsOf(boss)->KeyEvent_HeavyConsistantAttack();
        ActionsOf(boss)->KeyEvent_GetBigHammers();
        auto isStriking = [&](const char* blow) {
            return boss->object->FindBelow(blow)->Get<AtkHelperObj>()->IsSelecting();
        };
        EXPECT_EQ(isStriking("HeavyConsistAttack(Challenge1)"), one.isHeavier) << one.variant;
        EXPECT_EQ(isStriking("HeavyConsistAttack"), !one.isHeavier) << one.variant;
        EXPECT_EQ(ActionsOf(boss)->hammerHandle->IsActive(), one.isHeavier) << one.variant;
        EXPECT_EQ(CoreOf(boss)->leftHammer->Destructible, one.canBreak) << one.variant;
        Ref<UnitPart> hammer = CoreOf(boss)->leftHammer;
        hammer->ReceiveDamage(Blow(hammer, hammer->HpCurrent() + 1));
        EXPECT_EQ(hammer->object->IsActive(), !one.canBreak) << one.variant;
        boss->object->Destroy();
        Frames(2);
    }
}

TEST_F(Boss1Test, PlaysDeadInTheSecondChallengeAndGetsUpAgain) {
    BattleManager::challengeBattleIndex = 2;
    Ref<Boss1Controller> boss = MakeGiant();
    boss->AIScript()->SetVariable("player", SceneObject::New("Target"));
    boss->StartAI();
    Run(0.2f);
    CoreOf(boss)->SetHpPercent(0.1f);
    auto isIn = [&](const char* state) { return boss->BaseAnimator->Current().Is(state); };
    ASSERT_TRUE(RunUntil([&] { return isIn("Dead"); }, 30));
    EXPECT_TRUE(CoreOf(boss)->IsAlive());
    EXPECT_TRUE(RunUntil([&] { return isIn("HugeRotate"); }, 7));
    EXPECT_EQ(CoreOf(boss)->bossStatus, BossStatus::Rampage);
}

TEST_F(Boss1Test, StaggersWhenAHammerBreaksAndFetchesTheHugeOneWhenNoneIsLeft) {
    Ref<Boss1Controller> boss = MakeGiant();
    boss->AIScript()->SetVariable("player", SceneObject::New("Target"));
    boss->StartAI();
    Run(0.2f);
    for (const Ref<UnitPart>& hammer : {CoreOf(boss)->leftHammer, CoreOf(boss)->rightHammer}) {
        EXPECT_EQ(CoreOf(boss)->bossStatus, BossStatus::Normal);
        hammer->KillSelf();
        Run(0.3f);
        EXPECT_TRUE(boss->BaseAnimator->Current().Is("Stiff"));
        EXPECT_FALSE(hammer->object->IsActive());
    }
    Run(7);
    EXPECT_EQ(CoreOf(boss)->bossStatus, BossStatus::Rampage);
    EXPECT_GT(boss->object->FindBelow("HugeHammer")->LocalScale().x, 0.99f);
}

// Nothing but another dash would get him out again.
TEST_F(Boss1Test, ADashFromItsShouldersDoesNotEndInsideItsAnvil) {
    const Vec3 anvil = MakeGiant()->object->FindBelow("Anvil")->Position();
    Ref<PlayerUnit> player = AddPlayer();
    // How deep a step of the dash gets depends on where it begins.
    for (float distance : {1.5f, 1.6f, 1.7f, 1.8f}) {
        for (Vec3 way : {Forward, Right, -Forward, -Right}) {
            player->object->SetPosition(Flat(anvil) + Up * 5.0f - way * distance);
            player->object->SetForward(way);
            Tap(InputConsts::Dodge);
            Run(1);
            Vec3 place = player->Position() - anvil;
            EXPECT_TRUE(Length(Flat(place)) > 0.7f || place.y > -0.3f || place.y < -2.2f)
                << distance << " away, toward " << way.x << " " << way.z;
        }
    }
}

TEST_F(Boss1Test, EachBlowLeavesTimeToGetOutOfItsWay) {
    Ref<Boss1Controller> boss = MakeGiant();
    ExpectTimeToEvade(
        boss->object,
        {[&] { boss->UseLightSmash(); }, [&] { boss->UseLightSlap(); }, [&] { boss->UseLeftBrandish(); },
         [&] { boss->UseRightBrandish(); }, [&] { boss->UseRotateAttack(); }, [&] { boss->UseJump(6, 3); },
         [&] { boss->UseFlyHammer_LAttack(); }, [&] { boss->UseFlyHammer_RAttack(); },
         [&] { boss->SwitchToHugeHammerStatus(); }, [&] { boss->UseBigSmash(); },
         [&] { boss->UseHeavyConsistAttack(); }, [&] { boss->UseRotateAttack(); }},
        {"LeftPound", "RightPound", "Slap", "LeftBrandish", "RightBrandish", "RotateAttack", "JumpAttack",
         "FlyHammer_L", "FlyHammer_R", "TransferPush", "HeavyPound", "HeavyPoundQuake", "HeavyConsistAttack",
         "HugeHammerRotateAttack"});
}
