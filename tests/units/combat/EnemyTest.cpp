#include "tests/units/combat/CombatTest.h"
#include "units/enemies/EnemyBase.h"
#include "units/enemies/EnemyFactory.h"
#include "units/enemies/SimpleMovementAIBase.h"

namespace {

class SmallEnemyTest : public CombatTest {
public:
    static Ref<EnemyBase> Spawn() {
        Ref<EnemyBase> enemy = EnemyFactory::SpawnEnemy("TestRobot", {0, 0, 5}, -Forward)->Get<EnemyBase>();
        enemy->Revive(1);
        enemy->Spawn();
        return enemy;
    }
};

}   // namespace

TEST_F(SmallEnemyTest, DiesAndComesBackAsNew) {
    Ref<EnemyBase> enemy = Spawn();
    Ref<SimpleMovementAIBase> ai = enemy->Get<SimpleMovementAIBase>();
    EXPECT_LT(Distance(enemy->object->Forward(), -Forward), 0.01f);
    EXPECT_TRUE(ai->IsStopAi());
    Run(0.6f);
    EXPECT_FALSE(ai->IsStopAi());

    enemy->ForbidMoveOrderState.SetState(true);
    enemy->SetDead();
    Run(0.4f);
    EXPECT_FALSE(enemy->object->IsActive());
    Ref<EnemyBase> next = Spawn();
    EXPECT_EQ(next, enemy);
    EXPECT_TRUE(next->IsAlive());
    EXPECT_FALSE(next->ForbidMoveOrderState.IsActive());

    // Sent away while it is being born, it moves in its next life all the same.
    EnemyFactory::DespawnAllEnemies();
    Spawn();
    Run(0.6f);
    EXPECT_FALSE(ai->IsStopAi());
}
