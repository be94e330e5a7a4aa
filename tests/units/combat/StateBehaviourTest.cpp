#include "core/time/AdvanceTimeComponent.h"
#include "engine/animation/Animator.h"
#include "tests/units/combat/CombatTest.h"
#include "units/actions/ActionManagerBase.h"
#include "yard/J3ActionControllerTest.h"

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

}   // namespace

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
    Ref<J3ActionControllerTest> steering = unit->object->Add<J3ActionControllerTest>();
    steering->SetEnabled(false);   // no keys are read
    Play("Strike");
    EXPECT_FALSE(steering->isMovable || steering->isJumpable);
    Play("Rush");
    EXPECT_FALSE(steering->isMovable);
    EXPECT_TRUE(steering->isJumpable);
    Run(0.3f);
    EXPECT_NEAR(unit->Position().z, 5, 0.5f);
    Play("Stand");
    EXPECT_TRUE(steering->isMovable);
}
