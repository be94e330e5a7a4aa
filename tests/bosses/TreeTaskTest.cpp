#include "bosses/tasks/CheckIsLeftSide.h"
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
