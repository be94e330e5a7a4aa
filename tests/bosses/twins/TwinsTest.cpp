#include "bosses/BossCoreBase.h"
#include "bosses/twins/TwinControllers.h"
#include "engine/Scenes.h"
#include "player/PlayerUnit.h"
#include "tests/bosses/BossTest.h"

class TwinsTest : public ArenaTest {};

TEST_F(TwinsTest, TheOneWhoIsLeftThrowsHisBrotherAndRages) {
    Ref<PlayerUnit> player = LoadBattle(3);
    Ref<B1BossController> squat = Scenes::Find<B1BossController>();
    Ref<UnitBase> tall = squat->AiListenerTarget;
    Run(8);
    tall->SetDead();
    EXPECT_TRUE(RunUntil(
        [&] {
            player->SetHpPercent(1);
            return squat->FightState() == BossFightState::Mad;
        },
        25));
    EXPECT_FALSE(tall->object->IsActiveInHierarchy());
}
