#include "battle/BattleManager.h"
#include "bosses/lancer/BossHurricaneActionManager.h"
#include "bosses/lancer/BossHurricaneController.h"
#include "player/PlayerUnit.h"
#include "props/PickablePropManager.h"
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

TEST_F(HurricaneTest, TheStormCarriesNothingOffAfterHisFall) {
    LoadBattle(15);
    Ref<UnitBase> boss = BattleManager::FirstBoss();
    boss->Get<BossHurricaneController>()->StopAI();
    boss->object->SetPosition({12, 0, 0});
    boss->object->GetBelow<BossHurricaneActionManager>()->KeyEvent_HurricaneField();
    Run(2);
    Ref<PickableProp> sword =
        PickablePropManager::instance->CreatePickableProp("Prop_PlayerSword", {-12, 1, 0});
    Run(1);
    boss->SetDead();
    Run(5);
    EXPECT_TRUE(sword);
}
