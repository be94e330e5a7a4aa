#include "bosses/BossControllerBase.h"
#include "bosses/BossCoreBase.h"
#include "bosses/DelaySetBossActive.h"
#include "bosses/UnitPart.h"
#include "bosses/tasks/SendEventToBoss.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/navigation/Agent.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/physics/BoxCollider.h"
#include "engine/trees/BehaviourTree.h"
#include "tests/units/UnitTest.h"

namespace {

class HearingBoss : public BossControllerBase {
public:
    std::vector<std::string> heard;
    std::vector<bool> frozen;
    void OnReceivedEvent(const std::string& eventName, Ref<SceneObject>) override {
        heard.push_back(eventName);
    }
    void OnFreezeStateChange(bool getFreeze) override { frozen.push_back(getFreeze); }
};
REGISTER_COMPONENT(HearingBoss) {}

class BossControllerTest : public UnitTest {
public:
    BossControllerTest() {
        Ref<SceneObject> boss = SceneObject::New("Boss");
        boss->SetActive(false);
        boss->Add<Agent>();
        boss->Add<BehaviourTree>()->SetEnabled(false);
        boss->Add<BossCoreBase>()->StatusData.MoveSpdData = 6;
        controller = boss->Add<HearingBoss>();
        animator = SceneObject::New("Model", boss)->Add<Animator>();
        boss->SetActive(true);
        Frames(2);
    }
    // The ground under it.
    void MakeSurface() {
        Ref<SceneObject> ground = SceneObject::New("Ground");
        ground->Add<BoxCollider>()->SetSize({20, 0.01f, 20});
        ground->Add<WalkableSurface>()->size = {20, 4, 20};
        Frames(2);
    }
    Ref<HearingBoss> controller;
    Ref<Animator> animator;
};

}   // namespace

TEST_F(BossControllerTest, AFrozenBossStaysUntilEverySourceHasLetGo) {
    EXPECT_EQ(controller->agent()->speed, 6);
    controller->object->SetPosition({1, 0, 2});
    controller->FreezeState.SetState(true);
    controller->FreezeState.SetState(true);
    controller->object->SetPosition({9, 0, 9});
    controller->FreezeState.SetState(false);
    Frames(2);
    EXPECT_EQ(controller->Position(), Vec3(1, 0, 2));
    EXPECT_EQ(animator->speed, 0);
    EXPECT_FALSE(controller->CheckAiActionBaseCondition());
    controller->FreezeState.SetState(false);
    EXPECT_EQ(animator->speed, 1);
    EXPECT_EQ(controller->frozen, (std::vector<bool>{true, false}));
}

TEST_F(BossControllerTest, TheFightStateTellsOfChangesOnly) {
    int changes = 0;
    controller->OnBossFightStateChangeEvent.Add(controller, [&](BossFightState) { ++changes; });
    controller->SetFightState(BossFightState::Normal);
    controller->SetFightState(BossFightState::Mad);
    controller->SetFightState(BossFightState::Mad);
    EXPECT_EQ(changes, 1);
}

TEST_F(BossControllerTest, ItsDeathEndsTheWillOfTheBoss) {
    MakeSurface();
    controller->StartAI();
    EXPECT_TRUE(controller->AIScript()->IsEnabled());
    controller->MoveToPosition({5, 0, 0});
    EXPECT_TRUE(controller->agent()->HasPath());
    controller->bossUnit->KillSelf();
    EXPECT_FALSE(controller->AIScript()->IsEnabled());
    EXPECT_FALSE(controller->agent()->HasPath());
    EXPECT_TRUE(controller->agent()->IsStopped());
}

TEST_F(BossControllerTest, WhoIsThrownAgainInTheAirGoesOnFromThere) {
    MakeSurface();
    controller->StartAI();
    controller->bossUnit->HitFly({0, 0, 5});
    Run(0.25f);
    const float height = controller->Position().y;
    EXPECT_GT(height, 1);
    controller->bossUnit->HitFly({0, 0, -5});
    EXPECT_EQ(controller->Position().y, height);
    Run(0.6f);
    EXPECT_NEAR(controller->Position().y, 0, 0.001f);
    EXPECT_TRUE(controller->agent()->IsEnabled());
}

// Only what the player sees and has done is worth it.
TEST_F(BossControllerTest, TimeSlowsDownForABrokenPartAndForTheFall) {
    Ref<Camera> camera = MakeObject<Camera>("Camera");
    camera->object->SetTag("MainCamera");
    Ref<UnitBase> player = MakeUnit("Player"), other = MakeUnit("Other");
    player->object->SetTag("Player");
    Ref<BossCoreBase> boss = controller->bossUnit;
    struct Case {
        const char* what;
        Ref<UnitBase> attacker;
        bool isSeen;
        float scale;
    };
    for (const Case& c : {Case{"by the player", player, true, 0.08f}, Case{"by another", other, true, 1},
                          Case{"out of sight", player, false, 1}}) {
        boss->object->SetPosition({0, 0, c.isSeen ? 10.0f : -10.0f});
        Ref<UnitPart> part = SceneObject::New("Part", boss->object)->Add<UnitPart>();
        part->Destructible = true;
        part->SetIn(boss);
        part->DamageTranslatePercent = 0;
        part->ReceiveDamage(Blow(part, 1000, c.attacker));
        EXPECT_TRUE(part->IsDead());
        EXPECT_FLOAT_EQ(Time::Scale(), c.scale) << c.what;
        Run(0.8f);
        EXPECT_EQ(Time::Scale(), 1) << c.what;
    }
    boss->object->SetPosition({0, 0, 10});
    boss->KillSelf();
    EXPECT_FLOAT_EQ(Time::Scale(), 0.1f);
}

TEST_F(BossControllerTest, AWalkIsOverAsNearToItsGoalAsTheGroundLeads) {
    MakeSurface();
    controller->agent()->stoppingDistance = 0.5f;
    std::vector<Ref<SceneObject>> goals{SceneObject::New("Beyond"), SceneObject::New("Back")};
    goals[0]->SetPosition({0, 0, 15});
    goals[1]->SetPosition({0, 0, -5});
    controller->AIScript()->SetTree("Chase");
    controller->AIScript()->SetVariable("points", goals);
    controller->StartAI();
    EXPECT_TRUE(RunUntil([&] { return controller->Position().z > 8; }, 3));
    EXPECT_TRUE(RunUntil([&] { return controller->Position().z < -4; }, 4));
}

TEST_F(BossControllerTest, TheTreeSendsWordsToWhateverBossThereIs) {
    SendEventToBoss task;
    task.object = SceneObject::New("Nobody").Get();
    task.OnWake();
    EXPECT_EQ(task.OnUpdate(), TreeStatus::Failure);
    task.object = controller->object;
    task.OnWake();
    EXPECT_EQ(task.OnUpdate(), TreeStatus::Success);
    EXPECT_EQ(controller->heard, (std::vector<std::string>{""}));
}

TEST_F(BossControllerTest, ABossMayBeWokenLater) {
    for (bool active : {true, false}) {
        Ref<DelaySetBossActive> delay = controller->object->Add<DelaySetBossActive>();
        delay->delay = 0.5f;
        delay->active = active;
        Run(0.4f);
        EXPECT_FALSE(controller->AIScript()->IsEnabled());
        EXPECT_FALSE(controller->agent()->IsEnabled());
        Run(0.2f);
        EXPECT_EQ(controller->AIScript()->IsEnabled(), active);
        EXPECT_EQ(controller->agent()->IsEnabled(), active);
    }
}
