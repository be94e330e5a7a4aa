#include "bosses/tasks/CheckIsLeftSide.h"
#include "engine/trees/BehaviourTree.h"
#include "tests/support/EngineTest.h"

namespace {

class TreeTaskTest : public EngineTest {};

}   // namespace

TEST_F(TreeTaskTest, StraightAheadAndBehindAreNotLeft) {
    Ref<SceneObject> boss = SceneObject::New("Boss"), target = SceneObject::New("Target");
    CheckIsLeftSide task;
    task.object = boss.Get();
    EXPECT_EQ(task.OnUpdate(), TreeStatus::Failure);
    task.target = target;
    struct Case {
        Vec3 place;
        TreeStatus result;
    };
    for (const Case& one : {Case{{-1, 0, 2}, TreeStatus::Success},
                            {{1, 0, 2}, TreeStatus::Failure},
                            {{0, 0, 3}, TreeStatus::Failure},
                            {{0, 0, -3}, TreeStatus::Failure}}) {
        target->SetPosition(one.place);
        EXPECT_EQ(task.OnUpdate(), one.result);
    }
}

TEST_F(TreeTaskTest, WhoStepsBackFromSomebodyInTheAirStaysOnTheGroundAndInTheArena) {
    Ref<SceneObject> boss = SceneObject::New("Boss"), player = SceneObject::New("Player");
    player->SetPosition({0, 4, 0});
    boss->SetPosition({0, 0, 3});
    Ref<BehaviourTree> tree = boss->Add<BehaviourTree>();
    tree->SetTree("StepsBack");
    tree->SetVariable("player", player);
    Run(0.5f);
    EXPECT_GT(boss->Position().z, 8);
    Run(2);
    EXPECT_NEAR(Length(boss->Position()), 19, 0.5f);
    EXPECT_EQ(boss->Position().y, 0);
}
