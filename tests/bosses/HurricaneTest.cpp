#include "battle/BattleManager.h"
#include "bosses/lancer/BossHurricaneActionManager.h"
#include "bosses/lancer/BossHurricaneController.h"
#include "player/PlayerUnit.h"
#include "tests/bosses/BossTest.h"

using HurricaneTest = BossTest;

TEST_F(HurricaneTest, EachBlowLeavesTimeToGetOutOfItsWay) {
    auto boss = MakeBoss<BossHurricaneController>("Lancer");
    ExpectTimeToEvade(boss->object, {[&] { boss->PikeRotate(); }}, {"PikeRotate"});
}

TEST_F(HurricaneTest, APikeKnocksTheSwordAwayAndReturnsAlsoIntoHisRage) {
    Ref<PlayerUnit> player = LoadBattle(15);
    auto boss = BattleManager::instance->BossUnitList.at(0)->Get<BossHurricaneController>();
    auto moves = boss->object->GetBelow<BossHurricaneActionManager>();
    boss->StopAI();
    Run(4);
    const int pikes = moves->GetUnusedPikeCount();
    moves->KeyEvent_PikeThrowPrepare();
    EXPECT_EQ(moves->GetUnusedPikeCount(), pikes - 1);
    ASSERT_TRUE(RunUntil([&] { return !player->HasPlayerSword(); }, 4));
    boss->Rampage();
    EXPECT_TRUE(RunUntil([&] { return moves->GetUnusedPikeCount() == 8; }, 6));
}
