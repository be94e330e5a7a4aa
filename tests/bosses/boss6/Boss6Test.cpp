#include "bosses/UnitPart.h"
#include "bosses/boss6/Boss6ActionManager.h"
#include "bosses/boss6/Boss6Core.h"
#include "bosses/boss6/Bullet_Boss6Marble.h"
#include "engine/Scenes.h"
#include "player/PlayerUnit.h"
#include "props/kinds/PickablePropFlyDisk.h"
#include "tests/bosses/BossTest.h"

class Boss6Test : public BossTest {
public:
    // In the arena, but without a will of his own or spare discs.
    Ref<Boss6Controller> MeetRex() {
        LoadBattle(6)->InvincibleState.SetState(true);
        for (const Ref<PickablePropFlyDisk>& spare : Scenes::FindAll<PickablePropFlyDisk>()) spare->Remove();
        Ref<Boss6Controller> rex = Scenes::Find<Boss6Controller>();
        rex->StopAI();
        Run(3);
        return rex;
    }
};

TEST_F(Boss6Test, EveryBlowLeavesTimeToEvade) {
    Ref<Boss6Controller> rex = MakeBoss<Boss6Controller>("Boss6");
    ExpectTimeToEvade(rex->object,
                      {[&] { rex->LeftStamp(); }, [&] { rex->RightStamp(); }, [&] { rex->LeftKick(); },
                       [&] { rex->RightKick(); }, [&] { rex->DiskAttack(); }},
                      {"LeftSmash", "RightSmash", "LeftKick", "RightKick", "DiskAttack"});
}

TEST_F(Boss6Test, HeTakesBackOnlyADiskThatThePlayerMayNotHave) {
    Ref<Boss6Controller> rex = MeetRex();
    Ref<Boss6Core> core = rex->Get<Boss6Core>();
    rex->RightFlyDisk();
    ASSERT_TRUE(RunUntil([] { return bool(Scenes::Find<PickablePropFlyDisk>()); }, 9));
    EXPECT_TRUE(core->isLeftDiskAlive());
    EXPECT_FALSE(core->isRightDiskAlive());
    EXPECT_FALSE(rex->SeekingForDisk());

    Ref<PickablePropFlyDisk> disk = Scenes::Find<PickablePropFlyDisk>();
    disk->SetCanBePickedByPlayer(false);
    EXPECT_TRUE(rex->SeekingForDisk());
    rex->PickUpDisk();
    Run(2);
    EXPECT_TRUE(core->isRightDiskAlive());
    EXPECT_FALSE(disk);
}

TEST_F(Boss6Test, MarblesOutOfThePoolTakeTheCountOfTheirOwnVolley) {
    Ref<Boss6Controller> rex = MeetRex();
    for (int walls : {8, 3}) {
        rex->MarbleLauncher(1, walls);
        ASSERT_TRUE(RunUntil([] { return bool(Scenes::Find<Bullet_Boss6Marble>()); }, 2));
        EXPECT_EQ(Scenes::Find<Bullet_Boss6Marble>()->max_HitWallCount, walls);
        Run(4);
    }
}

TEST_F(Boss6Test, TheSecondFormCostsHimHisShortsAndCanBeUndone) {
    Ref<Boss6Controller> rex = MakeBoss<Boss6Controller>("Boss6");
    for (float form : {1.0f, 0.0f}) {
        rex->ChangeForm();
        Run(3);
        EXPECT_EQ(rex->BaseAnimator->Float("BossForm"), form);
        EXPECT_FALSE(rex->Get<Boss6Core>()->isHipAlive());
    }
}

TEST_F(Boss6Test, ShortsThatHeThrowsOffHimselfDoNotStaggerHim) {
    LoadBattle(6)->InvincibleState.SetState(true);
    Ref<Boss6Controller> rex = Scenes::Find<Boss6Controller>();
    ASSERT_TRUE(RunUntil([&] { return rex->BaseAnimator->Current().Is("Stand"); }, 5));
    rex->bossUnit->SetHpPercent(0.7f);
    ASSERT_TRUE(RunUntil([&] { return !rex->Get<Boss6Core>()->isHipAlive(); }, 15));
    bool staggers = RunUntil([&] { return rex->BaseAnimator->Current().Is("Stiff"); }, 2);
    EXPECT_FALSE(staggers);
}
