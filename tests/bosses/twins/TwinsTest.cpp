#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"
#include "bosses/guns/GunBase.h"
#include "bosses/moves/Lob.h"
#include "bosses/twins/TwinActionManagers.h"
#include "bosses/twins/TwinControllers.h"
#include "devtools/fighter/DangerSight.h"
#include "engine/Scenes.h"
#include "engine/navigation/Agent.h"
#include "engine/trees/BehaviourTree.h"
#include "player/PlayerUnit.h"
#include "tests/bosses/BossTest.h"
#include "units/hitboxes/AtkHelperObj.h"

class TwinsTest : public BossTest {
public:
    // In their arena, and both doing only what they are told.
    template <class Twin>
    Ref<Twin> MeetIdle() {
        LoadBattle(3);
        for (const Ref<BTypeBossController>& twin : Scenes::FindAll<BTypeBossController>()) twin->StopAI();
        Run(5);
        return Scenes::Find<Twin>();
    }
};

TEST_F(TwinsTest, EveryCutLeavesTimeToEvade) {
    Ref<B1BossController> keg = MakeBoss<B1BossController>("TwinB1");
    ExpectTimeToEvade(keg->object, {[&] { keg->UseBlade(); }}, {"A1", "A2"});
}

TEST_F(TwinsTest, AnOrderForTwoMoreShotsFiresThree) {
    Ref<B2BossController> stilts = MeetIdle<B2BossController>();
    int shots = 0;
    stilts->ActionMgrComponent->Pistols.back()->OnFireStarted.Add(stilts, [&] { ++shots; });
    stilts->UsePistolShoot(2);
    Run(5);
    EXPECT_EQ(shots, 3);
}

TEST_F(TwinsTest, WhoeverIsStruckAsHePullsTheTriggerDoesNotShoot) {
    Ref<B2BossController> stilts = MeetIdle<B2BossController>();
    Ref<GunBase> rifle = stilts->Get<UnitCore>()->ActionManager()->Get<B2BossActionMgrComponent>()->SniperGun;
    int shots = 0;
    rifle->OnFireStarted.Add(stilts, [&] { ++shots; });
    for (bool isStruck : {false, true}) {
        stilts->UseSniper();
        Run(1.28f);
        if (isStruck) stilts->Stiff();
        Run(4);
        EXPECT_EQ(shots, 1) << isStruck;
    }
}

TEST_F(TwinsTest, AGrenadeComesDownInItsMarkAndNotAtOnce) {
    Ref<B1BossController> keg = MeetIdle<B1BossController>();
    Vec3 target = Flat(keg->Position()) + Vec3(-4, 0, 0);
    keg->ThrowGrenadeToPosition(target);
    ASSERT_TRUE(RunUntil([] { return bool(Scenes::Find<LandingMark>()); }, 2));
    Run(0.8f);
    EXPECT_GT(Scenes::Find<LandingMark>()->Position().y, 0.5f);
    EXPECT_TRUE(std::ranges::any_of(
        SeeDangers(), [&](const Danger& danger) { return Distance(danger.place.Middle(), target) < 0.5f; }));
}

TEST_F(TwinsTest, TheOneWhoIsLeftThrowsHisBrotherAndRages) {
    Ref<PlayerUnit> player = LoadBattle(3);
    Ref<B1BossController> squat = Scenes::Find<B1BossController>();
    Ref<UnitBase> tall = squat->AiListenerTarget;
    Run(8);
    tall->SetDead();
    auto goesToHim = [&] {
        return squat->agent()->HasPath() && Distance(squat->agent()->Destination(), tall->Position()) < 2;
    };
    ASSERT_TRUE(RunUntil(goesToHim, 10));
    squat->Get<UnitCore>()->UnitPartList().front()->SetDead();   // which staggers him on his way
    auto lifts = [&] {
        const StateInfo now = squat->BaseAnimator->Current();
        return now.Is("Throw") && now.time * now.length > 1;
    };
    ASSERT_TRUE(RunUntil(lifts, 15));
    squat->BaseAnimator->Play("Hit");   // and with his brother in his hands
    EXPECT_TRUE(RunUntil(
        [&] {
            player->SetHpPercent(1);
            player->object->SetPosition({0, 4, -19});   // leaps, so that the body strikes the fence
            return squat->FightState() == BossFightState::Mad;
        },
        25));
    EXPECT_FALSE(tall->object->IsActiveInHierarchy());
    auto isBlast = [](const Ref<AtkHelperObj>& blow) { return blow->object->Name() == "Explose"; };
    EXPECT_TRUE(RunUntil([&] { return std::ranges::any_of(Scenes::FindAll<AtkHelperObj>(), isBlast); }, 3));

    // Who was thrown stays where he has come down.
    Ref<SceneObject> thrown = Scenes::FindByName("TwinB2Body");
    const Vec3 place = Flat(thrown->Position());
    Run(3);
    EXPECT_LT(Distance(Flat(thrown->Position()), place), 0.3f);
    EXPECT_GT(thrown->Up().y, 0.99f);
}

TEST_F(TwinsTest, NobodyCoversABrotherWhoStaggeredInTheLastFight) {
    BehaviourTrees::SetGlobal("BossB2IsStiff", true);
    LoadBattle(3);
    Ref<B1BossController> squat = Scenes::Find<B1BossController>();
    EXPECT_FALSE(RunUntil([&] { return squat->BaseAnimator->Current().Is("Dance"); }, 1));
}
