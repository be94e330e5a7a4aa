#include "bosses/PiecesController.h"
#include "bosses/boss2/Boss2ActionMgrComponent.h"
#include "bosses/boss2/Boss2Controller.h"
#include "tests/bosses/BossTest.h"

class Boss2Test : public BossTest {};

TEST_F(Boss2Test, EachSkinIsShedOnceAndLeavesASmallerLizard) {
    Ref<Boss2Controller> boss = MakeBoss<Boss2Controller>("Boss2");
    float length = boss->Get<BoxCollider>()->Size().z;
    boss->SetToNextStatusLevel();
    EXPECT_FALSE(boss->firstPieces->object->Parent());
    EXPECT_TRUE(boss->secondPieces->object->Parent());
    boss->SetToNextStatusLevel();
    boss->SetToNextStatusLevel();
    EXPECT_EQ(boss->StatusLevel(), 3);
    EXPECT_NEAR(boss->Get<BoxCollider>()->Size().z, length * 0.49f, 0.001f);
}

TEST_F(Boss2Test, ThePounceCarriesItEightUnits) {
    Ref<Boss2Controller> boss = MakeBoss<Boss2Controller>("Boss2");
    boss->UseDashJump();
    Run(2.5f);
    EXPECT_NEAR(boss->Position().z, 8, 0.5f);
}
