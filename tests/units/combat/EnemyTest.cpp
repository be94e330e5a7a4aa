#include "bosses/guns/GunBase.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/physics/BoxCollider.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "skills/buffs/StateBuffs.h"
#include "tests/units/combat/CombatTest.h"
#include "units/enemies/EnemyBase.h"
#include "units/enemies/EnemyFactory.h"
#include "units/enemies/PlayerScaling.h"
#include "units/enemies/SimpleMovementAIBase.h"
#include "units/movement/ExtraMovementMgrComponent.h"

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

    // Sent away while it is being born, and in a storm, it moves in its next life as it wants to.
    auto storm = ExtraMovementHandler::New();
    storm->SetSpeed(9).SetLastTime(-1).SetDirection(Right).SetMasterAndRun(next->ExtraMovementMgr());
    EnemyFactory::DespawnAllEnemies();
    Spawn();
    Run(0.6f);
    EXPECT_FALSE(ai->IsStopAi());
    EXPECT_NEAR(next->Position().x, 0, 0.1f);
}

TEST_F(SmallEnemyTest, EachKindWalksInItsOwnWay) {
    MakeObject<BoxCollider>("Floor")->SetSize({60, 1, 60});
    Scenes::FindByName("Floor")->SetPosition({0, -0.5f, 0});
    MakeObject<WalkableSurface>("Surface")->size = {60, 4, 60};
    WalkableSurface::BuildAll();
    Ref<UnitBase> target = MakeUnit({0, 0.5f, 0});
    struct Case {
        AiType type;
        float least, greatest;   // distance in the end
    };
    for (const Case& one :
         {Case{AiType::Warrior, 0, 1}, {AiType::Suicide, 0, 1}, {AiType::Ranger, 2, 6.5f}}) {
        Ref<EnemyBase> enemy = Spawn();
        auto ai = enemy->Get<SimpleMovementAIBase>();
        ai->AiType = one.type;
        ai->FindTarget(target);
        enemy->object->SetPosition({12, 0, 0});
        enemy->Get<Agent>()->speed = 6;
        // Whoever is held for a while goes on afterwards.
        Run(1);
        EXPECT_LT(enemy->object->Forward().x, -0.9f) << "it looks at its target";
        Vec3 place = enemy->Position();
        enemy->ForbidMoveOrderState.SetState(true);
        Run(1);
        EXPECT_LT(Length(Flat(enemy->Position() - place)), 0.2f);
        enemy->ForbidMoveOrderState.SetState(false);
        Run(4);
        float distance = Length(Flat(enemy->Position() - target->Position()));
        EXPECT_GE(distance, one.least);
        EXPECT_LE(distance, one.greatest);
        EnemyFactory::DespawnAllEnemies();
    }
}

TEST_F(SmallEnemyTest, RunsFasterForAsLongAsItIsSpurredOn) {
    Ref<EnemyBase> enemy = Spawn();
    const float own = enemy->Get<Agent>()->speed;
    enemy->BuffManager()->AddBuff<Buff_SpeedUpConst>(true)->ChangeLastTime(1, true);
    EXPECT_FLOAT_EQ(enemy->Get<Agent>()->speed, own + 2);
    Run(1.2f);
    EXPECT_FLOAT_EQ(enemy->Get<Agent>()->speed, own);
}

TEST_F(SmallEnemyTest, StaysUprightBelowSomebodyInTheAir) {
    Ref<EnemyBase> enemy = Spawn();
    enemy->Get<SimpleMovementAIBase>()->FindTarget(MakeUnit({4, 6, 5}));
    Run(1.5f);
    EXPECT_GT(enemy->object->Forward().x, 0.9f);
    EXPECT_GT(enemy->object->Up().y, 0.99f);
}

TEST_F(SmallEnemyTest, ForcedStopsForgetTheOthers) {
    Ref<SimpleMovementAIBase> ai = Spawn()->Get<SimpleMovementAIBase>();
    ai->ResetStopAiState();
    ai->SetStopAi(true, false);
    ai->SetStopAi(true, false);
    ai->SetStopAi(false, false);
    EXPECT_TRUE(ai->IsStopAi());
    ai->SetStopAi(false, true);
    ai->SetStopAi(true, false);
    EXPECT_FALSE(ai->IsStopAi());
}

// Small enemies of the game's own kind, beside the game's own player.
class PlayerScalingTest : public CombatTest {
public:
    PlayerScalingTest() : CombatTest(GameSettings()) {}
};

TEST_F(PlayerScalingTest, SmallEnemiesGrowWithThePlayer) {
    MakeObject<PlayerManager>();
    Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", Zero);
    player->ResetDefaultStatus(1001, 12);
    Ref<UnitBase> enemy = MakeObject<UnitBase>("Enemy");
    enemy->object->Add<ModifyEnemyAttackByPlayerHP>();
    enemy->object->Add<ModifyEnemyHPByPlayerAttack>();
    Frames(2);
    EXPECT_EQ(enemy->UnitStatus().AttackMax, 201);
    EXPECT_EQ(enemy->HpCurrent(), 180);
}

TEST_F(PlayerScalingTest, AStunnedRobotReelsUntilItIsOver) {
    MakeObject<PlayerManager>();
    Instantiate<PlayerUnit>("Player", Vec3(0, 0, 8));
    for (const char* kind : {"ScrapRobot", "ShowBot"}) {
        Ref<UnitBase> robot = EnemyFactory::SpawnEnemy(kind, Zero)->Get<UnitBase>();
        Run(1);
        robot->BuffManager()->AddBuff<Buff_Stun>(true);
        Run(0.5f);
        EXPECT_TRUE(robot->Animator()->Current().Is("Dazed")) << kind;
        Run(2);
        EXPECT_TRUE(robot->Animator()->Current().Is("Stand")) << kind;
        robot->object->Destroy();
    }
}

TEST_F(PlayerScalingTest, ARobotThatIsBrokenWhileItAimsDoesNotShoot) {
    MakeObject<PlayerManager>();
    Instantiate<PlayerUnit>("Player", Vec3(0, 0, 8));
    int shots = 0;
    for (bool isBroken : {false, true}) {
        Ref<UnitBase> robot = EnemyFactory::SpawnEnemy("ShowGunner", Zero)->Get<UnitBase>();
        Ref<GunBase> gun = robot->object->GetBelow<GunBase>();
        bool isAiming = false;
        gun->OnFirePreparing.Add(robot, [&] { isAiming = true; });
        gun->OnFireStarted.Add(robot, [&] { ++shots; });
        ASSERT_TRUE(RunUntil([&] { return isAiming; }));
        Run(0.5f);
        if (isBroken) robot->SetDead();
        Run(1);
        EXPECT_EQ(shots, 1);
        if (robot) robot->object->Destroy();
    }
}
