#include "core/time/AdvanceTimeComponent.h"
#include "core/time/TimeManager.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/animation/Animator.h"
#include "tests/support/EngineTest.h"

namespace {

class TimeTest : public EngineTest {
public:
    TimeTest() {
        Ref<SceneObject> object = SceneObject::New("Time");
        object->SetActive(false);
        manager = object->Add<TimeManager>();
        manager->groupNames = {"Player", "Boss"};
        object->SetActive(true);
    }
    TimeGroup& Group(const std::string& name) { return manager->GetTimeGroupByName(name); }

    Ref<TimeManager> manager;
};

class NoTimeManagerTest : public EngineTest {};

}   // namespace

TEST_F(NoTimeManagerTest, TimeRunsAtItsUsualPace) {
    Ref<TimeComponent> time = MakeObject<TimeComponent>();
    time->groupName = "Boss";
    Frames(1);
    EXPECT_FLOAT_EQ(time->DeltaTime(), FrameTime);
}

TEST_F(TimeTest, ScalesMultiplyUnlessOneIsForced) {
    struct Case {
        const char* name;
        std::function<void(TimeGroup& global, TimeGroup& player)> change;
        float own, real;   // of the player
    };
    auto both = [](TimeGroup&, TimeGroup& player) {
        player.TimeGroupAddChangeTimeScale("41", 0.5f);
        player.TimeGroupAddChangeTimeScale("42", 0.4f);
    };
    const Case cases[] = {
        {"no factor", [](auto&, auto&) {}, 1, 1},
        {"two factors", both, 0.2f, 0.2f},
        {"one is overwritten",
         [&](auto& global, auto& player) {
             both(global, player);
             player.TimeGroupAddChangeTimeScale("41", 1.5f);
         },
         0.6f, 0.6f},
        {"one is gone",
         [&](auto& global, auto& player) {
             both(global, player);
             player.TimeGroupRemoveChangeTimeScale("41");
         },
         0.4f, 0.4f},
        {"below 0", [](auto&, auto& player) { player.TimeGroupAddChangeTimeScale("41", -1); }, 0, 0},
        {"forced",
         [&](auto& global, auto& player) {
             both(global, player);
             player.ForceSet(2);
         },
         2, 2},
        {"forced to exactly 1",
         [&](auto& global, auto& player) {
             both(global, player);
             player.ForceSet(2);
             player.ForceSet(1);
         },
         0.2f, 0.2f},
        {"below a slow global group",
         [](auto& global, auto& player) {
             global.TimeGroupAddChangeTimeScale("11", 0.1f);
             player.TimeGroupAddChangeTimeScale("41", 0.5f);
         },
         0.5f, 0.05f},
        {"paused",
         [&](auto& global, auto& player) {
             both(global, player);
             TimeManager::instance->Pause();
         },
         0.2f, 0},
        {"resumed",
         [&](auto& global, auto& player) {
             both(global, player);
             TimeManager::instance->Pause();
             TimeManager::instance->Resume();
         },
         0.2f, 0.2f},
    };
    for (const Case& test : cases) {
        manager->Reset();
        test.change(manager->GlobalTimeGroup(), Group("Player"));
        EXPECT_FLOAT_EQ(Group("Player").GetTimeScaleResult(), test.own) << test.name;
        EXPECT_FLOAT_EQ(Group("Player").RealTimeScale(), test.real) << test.name;
    }
}

TEST_F(TimeTest, GroupsAreFoundByNameAndGoTheirOwnPace) {
    EXPECT_EQ(Group("Boss").GroupName(), "Boss");
    for (const char* name : {"Global", "", "boss", "20"}) {
        EXPECT_EQ(&Group(name), &manager->GlobalTimeGroup()) << name;
    }

    EngineExtendAPI::AddChangeTimeScaleExcept(manager, "Player", "42", 0.3f, false, 0);
    Time::SetScale(0.5f);   // the groups don't care
    Frames(1);
    EXPECT_FLOAT_EQ(Group("Boss").DeltaTime(), 0.02f * 0.3f);
    EXPECT_FLOAT_EQ(Group("Player").DeltaTime(), 0.02f);
    EXPECT_FLOAT_EQ(manager->GlobalTimeGroup().DeltaTime(), 0.02f);

    EngineExtendAPI::RemoveChangeTimeScaleExcept(manager, "Player", "42", false, 0);
    EXPECT_FLOAT_EQ(Group("Boss").DeltaTime(), 0.02f);
}

TEST_F(TimeTest, ATweenedFactorSetsOutFromThePresentScale) {
    TimeGroup& boss = Group("Boss");
    boss.TimeGroupAddChangeTimeScale("10", 0.5f);
    EngineExtendAPI::AddChangeTimeScale(boss, "13", 0.1f, true, 1);
    Frames(1);
    EXPECT_NEAR(boss.GetTimeScaleResult(), 0.5f * 0.5f, 0.02f);
    Run(1);
    EXPECT_FLOAT_EQ(boss.GetTimeScaleResult(), 0.5f * 0.1f);

    EngineExtendAPI::RemoveChangeTimeScale(boss, "13", true, 1);
    Run(1.02f);
    EXPECT_FLOAT_EQ(boss.GetTimeScaleResult(), 0.5f);
}

TEST_F(TimeTest, ASlowMotionWaitsInAPause) {
    EngineExtendAPI::ChangeEngineTimeScaleWithDuration(0.1f, 0.5f);
    EngineExtendAPI::ChangeTimeScaleWithDuration(manager, "Global", "40", 0.1f, 0.5f);
    Frames(1);
    EXPECT_FLOAT_EQ(Time::Scale(), 0.1f);
    EXPECT_FLOAT_EQ(Group("Player").RealTimeScale(), 0.1f);

    Time::SetPaused(true);
    manager->Pause();
    Run(1);
    EXPECT_EQ(Time::Scale(), 0);
    EXPECT_EQ(Group("Player").RealTimeScale(), 0);

    Time::SetPaused(false);
    manager->Resume();
    EXPECT_FLOAT_EQ(Time::Scale(), 0.1f);
    Run(0.6f);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(Group("Player").RealTimeScale(), 1);
}

TEST_F(TimeTest, TheNextSceneBeginsAtFullSpeed) {
    Time::SetScale(0.2f);
    Time::SetPaused(true);   // left through the pause menu
    manager->Pause();
    Group("Boss").TimeGroupAddChangeTimeScale("51", 0);
    manager->Reset();
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(Group("Boss").RealTimeScale(), 1);
}

TEST_F(TimeTest, AnObjectFollowsTheScaleOfItsGroup) {
    Ref<SceneObject> object = SceneObject::New("Boss");
    Ref<Animator> animator = SceneObject::New("Model", object)->Add<Animator>();
    Ref<Body> body = object->Add<Body>();
    body->freezeRotation = AllAxes;
    Group("Boss").TimeGroupAddChangeTimeScale("11", 0.5f);
    Ref<AdvanceTimeComponent> time = object->Add<AdvanceTimeComponent>();
    time->groupName = "Boss";
    Frames(1);
    EXPECT_EQ(animator->speed, 0.5f);
    EXPECT_EQ(body->freezePosition, NoAxes);

    manager->Pause();
    EXPECT_EQ(animator->speed, 0);
    EXPECT_EQ(body->freezePosition, AllAxes);

    manager->Resume();
    EXPECT_EQ(body->freezePosition, NoAxes);
    EXPECT_EQ(body->freezeRotation, AllAxes);

    // A reused one goes over to another group, and no longer hears of the first.
    time->ChangeTimeGroup("Player");
    EXPECT_EQ(animator->speed, 1);
    Group("Boss").TimeGroupAddChangeTimeScale("11", 0.1f);
    EXPECT_EQ(animator->speed, 1);
}
