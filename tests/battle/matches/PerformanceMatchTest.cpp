#include "battle/BattleManager.h"
#include "battle/matches/performance/PMC_SpawnEnemy.h"
#include "battle/matches/performance/PerformanceMatchEnemy.h"
#include "core/config/GameConfig.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "engine/graphics/Camera.h"
#include "engine/trees/BehaviourTree.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "frontend/battles/BattleLaunch.h"
#include "props/PickableProp.h"
#include "tests/battle/career/CareerTest.h"
#include "units/SummonedUnitBase.h"
#include "units/enemies/EnemyFactory.h"

namespace {

class PerformanceMatchTest : public CareerTest {
public:
    static Ref<PMC_SpawnEnemy> Begin(int show) {
        const BossChallengeDataBase& row = **GameConfig::BattleInfoDataDic().Find(200 + show);
        EnterRoom(row.unLockPlot + 5);
        BattleLaunch::Choose(row);
        BattleLaunch::Load(row);
        EXPECT_TRUE(
            RunUntil([] { return BattleManager::instance && BattleManager::instance->isStarted; }, 30));
        PlayerUnit::Current()->InvincibleState.SetState(true);
        return Scenes::Find<PMC_SpawnEnemy>();
    }
    static bool IsOver() { return BattleManager::instance->hasEnd; }
};

class EveryPerformanceMatch : public PerformanceMatchTest, public testing::WithParamInterface<int> {};

}   // namespace

TEST_P(EveryPerformanceMatch, CanBeWonAndCountsOnceWithoutMovingTheStory) {
    Ref<PMC_SpawnEnemy> match = Begin(GetParam());
    int plot = Plot().StoryPlotIndex();
    bool isByTime = match->succeedCondition == PMC_SpawnEnemy::SucceedCondition::Time;
    for (int second = 0; second < 90 && !IsOver(); ++second) {
        Run(1);
        for (const auto& enemy : Scenes::FindAll<PerformanceMatchEnemy>()) enemy->SetDead();
        if (!PMC_SpawnEnemy::spawnFinishFlag) continue;
        // The waves only begin again from here on.
        if (isByTime) PMC_SpawnEnemy::heldOut += match->winTime;
        if (!isByTime) PMC_SpawnEnemy::killCount += match->needKilledEnemyCount;
    }
    Run(1);
    EXPECT_EQ(match->Progress(), 1);
    EXPECT_EQ(match->AliveCount(), 0);
    EXPECT_EQ(BattleManager::instance->battleScoreChecker.Score, BattleScoreChecker::S_SCORE);
    EXPECT_EQ(Statistics().PerformanceMatchCount(), 1);
    EXPECT_EQ(Plot().StoryPlotIndex(), plot);
}
INSTANTIATE_TEST_SUITE_P(Shows, EveryPerformanceMatch, testing::Range(1, 13));

TEST_F(PerformanceMatchTest, WhoIsSummonedHasToFallTooAndALossLeadsToItsResult) {
    Ref<PMC_SpawnEnemy> match = Begin(1);
    match->Get<BehaviourTree>()->Stop();
    PMC_SpawnEnemy::killCount = 9;
    EnemyFactory::SpawnEnemy("ShowConductor", {5, 0, 5})->Get<EnemyBase>()->Spawn();
    Run(11);
    EXPECT_EQ(match->AliveCount(), 8);
    EXPECT_FLOAT_EQ(match->Progress(), 9.0f / static_cast<float>(match->needKilledEnemyCount + 7));

    BattleManager::instance->Lose();
    EXPECT_EQ(BattleManager::instance->battleScoreChecker.Score, BattleScoreChecker::LOSE_SCORE);
    EXPECT_EQ(Statistics().PerformanceMatchCount(), 0);
    EXPECT_TRUE(RunUntil([] { return bool(Scenes::Find<BattleResultRewardDetailPanel>()); }, 20));
}

TEST_F(PerformanceMatchTest, ARobotThatCameUpUnseenHasGrownWhenItIsSeen) {
    Begin(1)->Get<BehaviourTree>()->Stop();
    const Ref<SceneObject> view = Camera::Main()->object;
    Ref<SceneObject> robot = EnemyFactory::SpawnEnemy("ShowBot", Flat(view->Position() - view->Forward() * 5.0f));
    robot->Get<EnemyBase>()->Spawn();
    Run(1);
    robot->SetPosition(PlayerUnit::Current()->Position() + Right * 2.0f);
    Run(0.1f);
    EXPECT_GT(robot->FindBelow("Body")->LocalScale().x, 0.9f);
}

TEST_F(PerformanceMatchTest, ThePlayersFloatCannonFightsWithoutABoss) {
    Begin(1);
    Ref<PlayerUnit> player = PlayerUnit::Current();
    SummonManager::SummonUnit(player, BattlePrefabRepertory::instance->floatCannon, player->Position() + Up);
    EXPECT_TRUE(RunUntil([] { return PMC_SpawnEnemy::killCount > 1; }, 20));
}

TEST_F(PerformanceMatchTest, NobodyHoldsOutOnTheGround) {
    Ref<PMC_SpawnEnemy> match = Begin(3);
    Run(3);
    float before = match->Progress();
    EXPECT_GT(before, 0);
    PlayerUnit::Current()->SetHpCurrent(0);   // first aid is being offered
    Run(3);
    EXPECT_EQ(match->Progress(), before);
    PlayerUnit::Current()->SetHpPercent(1);
    Run(1);
    EXPECT_GT(match->Progress(), before);
}

TEST_F(PerformanceMatchTest, ThePrizesBreakUnderTheSwordAndAreNoKills) {
    Begin(1)->Get<BehaviourTree>()->Stop();
    for (const auto& [name, gold] : {std::pair("AidCrate", 3), {"GemCase", 4}}) {
        Ref<UnitBase> prize = Scenes::FindByName(name)->Get<UnitBase>();
        int before = BattleManager::TempResourceManager().TempPickedGold();
        for (int blow = 0; blow < 20 && prize->IsAlive(); ++blow) {
            StandBefore(prize->object);
            PlayerUnit::Current()->object->LookAt(prize->Position());
            Tap(InputConsts::Attack);
            Run(0.5f);
        }
        ASSERT_TRUE(prize->IsDead()) << name;
        Run(2);
        for (const Ref<PickableProp>& prop : Scenes::FindAll<PickableProp>()) {
            if (!prop) continue;
            PlayerUnit::Current()->object->SetPosition(prop->Position());
            Run(0.3f);
        }
        EXPECT_GE(BattleManager::TempResourceManager().TempPickedGold(), before + gold) << name;
    }
    EXPECT_EQ(PMC_SpawnEnemy::killCount, 0);
}
