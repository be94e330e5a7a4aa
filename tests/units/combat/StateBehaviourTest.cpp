#include "core/time/AdvanceTimeComponent.h"
#include "engine/animation/Animator.h"
#include "tests/units/combat/CombatTest.h"
#include "units/actions/ActionManagerBase.h"

namespace {

class StateBehaviourTest : public CombatTest {
public:
    StateBehaviourTest() {
        Ref<SceneObject> body = SceneObject::New("Fighter");
        animator = body->Add<Animator>();
        animator->SetController("Behaviours");
        unit = body->Add<UnitBase>();
        unit->ResetDefaultStatus(100, 10);
        Frames(2);
    }
    void Play(const char* state) {
        animator->Play(state);
        Frames(1);
    }

    Ref<Animator> animator;
    Ref<UnitBase> unit;
};

// Steers a figure by hand.
class TestSteering : public Component {
public:
    bool mayMove = true, mayJump = true;
    int dashes = 0;
    void SetIsMovable(bool value) { mayMove = value; }
    void SetIsJumpable(bool value) { mayJump = value; }
    void DashAction() { ++dashes; }
};

}   // namespace

REGISTER_COMPONENT(TestSteering) {
    Operation("SetIsMovable", &TestSteering::SetIsMovable);
    Operation("SetIsJumpable", &TestSteering::SetIsJumpable);
    Operation("DashAction", &TestSteering::DashAction);
}

TEST_F(StateBehaviourTest, AnEffectEndsAtItsMomentOrWithItsState) {
    struct Case {
        int leavesAfter, frames;   // how long it is invincible, of 50 frames
    };
    for (const Case& one : {Case{60, 20}, {20, 10}, {5, 0}}) {
        Play("Dodge");
        int frames = 0;
        for (int i = 0; i < 60; ++i) {
            if (i == one.leavesAfter) Play("Stand");
            frames += unit->InvincibleState.IsActive();
            Frames(1);
        }
        EXPECT_NEAR(frames, one.frames, 1) << one.leavesAfter;
        EXPECT_EQ(unit->InvincibleState.StateCount(), 0);
    }
}

TEST_F(StateBehaviourTest, ADelayedBoolWaitsOnTheTimeOfItsUnit) {
    unit->TimeComponent()->GetTimeGroup().ForceSet(0.5f);
    Frames(1);
    animator->speed = 1;   // which counts, too
    Play("Late");
    Run(0.9f);
    EXPECT_FALSE(animator->Bool("Late"));
    Run(0.2f);
    EXPECT_TRUE(animator->Bool("Late"));

    Play("Asking");   // in vain: it comes with the state's end
    animator->SetBool("Late", false);
    Run(1.5f);
    EXPECT_FALSE(animator->Bool("Late"));
    Play("Stand");
    EXPECT_TRUE(animator->Bool("Late"));
}

TEST_F(StateBehaviourTest, AFigureSteeredByHandStandsStillWhileItStrikes) {
    Ref<TestSteering> steering = unit->object->Add<TestSteering>();
    Play("Strike");
    EXPECT_FALSE(steering->mayMove || steering->mayJump);
    Play("Rush");
    EXPECT_FALSE(steering->mayMove);
    EXPECT_TRUE(steering->mayJump);
    EXPECT_EQ(steering->dashes, 1);
    Play("Stand");
    EXPECT_TRUE(steering->mayMove);
}
