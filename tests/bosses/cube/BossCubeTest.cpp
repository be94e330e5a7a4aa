#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "bosses/cube/BossCubeController.h"
#include "bosses/cube/BossCubeLazer.h"
#include "bosses/tasks/CheckIsBossCubeVirtualAttackSkillFinished.h"
#include "core/config/BattleFieldSize.h"
#include "engine/Standstill.h"
#include "engine/ui/drawing/InFront.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "player/input/PlayerInputManager.h"
#include "props/PickableProp.h"
#include "props/actions/BossPropActions.h"
#include "props/actions/TimeStop.h"
#include "skills/SkillManager.h"
#include "tests/bosses/BossTest.h"
#include "ui/framework/UIManager.h"
#include "ui/story/StoryDialoguePanel.h"

#include <algorithm>

namespace {

class BossCubeTest : public BossTest {
public:
    // In the arena, waiting for the test's orders.
    void Meet() {
        player = LoadBattle(10);
        boss = Scenes::Find<BossCubeController>();
        boss->StopAI();
        player->InvincibleState.SetState(true);
        Run(5);
        boss->object->SetPosition({0, 0, 6});
        player->object->SetPosition({0, 0, -14});
    }
    void StrikeDownTo(float share) {
        Ref<UnitBase> core = boss->bossUnit;
        core->ReceiveDamage(Blow(core, core->HpCurrent() - Truncate(core->HpMax() * share), player));
    }

    Ref<PlayerUnit> player;
    Ref<BossCubeController> boss;
};

}   // namespace

TEST_F(BossCubeTest, SwordAndDrillLeaveTimeToEvade) {
    boss = MakeBoss<BossCubeController>("CubeBoss");
    MakeWall(20);
    ExpectTimeToEvade(boss->object, {[&] { boss->HeavySwordAttack(); }, [] {}, [&] { boss->DrillAttack(); }},
                      {"HeavySwordAttack1", "HeavySwordAttack2", "HeavySwordAttack3", "DrillAttack"});
}

TEST_F(BossCubeTest, TheSwordStrikesWhoStandsInFrontOfIt) {
    Meet();
    player->InvincibleState.ClearState();
    player->object->SetPosition(boss->Position() + boss->object->Forward() * 6.0f);
    player->SetHpPercent(1);
    boss->HeavySwordAttack();
    Run(1.6f);
    EXPECT_NEAR(boss->Position().y, 5, 0.2f);
    EXPECT_LT(player->HpPercent(), 1);
}

TEST_F(BossCubeTest, AtTheFenceNeitherThePlayerNorACubeLeavesTheArena) {
    Meet();
    boss->object->SetForward(-Forward);
    boss->DrillAttack();
    Run(4);
    player->object->SetPosition({0, 0, -21.9f});   // where the drill may squeeze him
    StrikeDownTo(0.7f);
    Run(3);
    EXPECT_LT(Length(player->Position()), BattleFieldSize::MAX_RADIUS);
    for (const Ref<PropAction_AddCube>& cube : boss->m_PropAddCubeDict) {
        EXPECT_LT(Length(cube->Position()), BattleFieldSize::MAX_RADIUS);
    }
}

TEST_F(BossCubeTest, CubesThatAreLeftLyingComeBackAndHeal) {
    Meet();
    StrikeDownTo(0.92f);
    EXPECT_EQ(boss->unbrokenCubeCount(), 24);
    EXPECT_EQ(boss->LyingCubeCount(), 2);
    boss->PropAddCubeRecover();
    Run(3);
    EXPECT_EQ(boss->unbrokenCubeCount(), 26);
    EXPECT_NEAR(boss->bossUnit->HpPercent(), 0.92f + 2 / 27.0f, 0.003f);
}

TEST_F(BossCubeTest, OfTwoColoursWithAsManyCubesTheLaterOneIsTheReward) {
    using enum CubeType;
    Meet();
    for (CubeType color : {Red, Blue, Red, Blue, Green, Green, Blue, Red}) {
        boss->ChangeBrokenCubeTypeCount("RedCube", color, true);
    }
    auto isReward = [](const Ref<PickableProp>& prop) {
        return prop->object->TemplateName() == "Prop_CubePower_Blue";
    };
    EXPECT_TRUE(RunUntil([&] { return std::ranges::any_of(Scenes::FindAll<PickableProp>(), isReward); }, 2));
}

TEST_F(BossCubeTest, TheTreeWaitsUntilTheGhostsAreBack) {
    Meet();
    CheckIsBossCubeVirtualAttackSkillFinished task;
    task.object = player->object;
    EXPECT_EQ(task.OnUpdate(), TreeStatus::Failure);
    task.object = boss->object;
    StrikeDownTo(0.85f);
    boss->VirtualCubeAttack();
    EXPECT_EQ(task.OnUpdate(), TreeStatus::Running);
    EXPECT_TRUE(RunUntil([&] { return task.OnUpdate() == TreeStatus::Success; }, 12));
}

TEST_F(BossCubeTest, TheLaserBouncesAndNothingOfItStays) {
    Meet();
    boss->LaserCannon();
    Run(6);
    EXPECT_GT(Scenes::FindAll<BossCubeLazer>().size(), 2u);
    Run(4);
    EXPECT_TRUE(Scenes::FindAll<BossCubeLazer>().empty());
}

TEST_F(BossCubeTest, WhoStandsStillIsSwallowedAndReadsTheEndingInFrontOfTheDark) {
    Meet();
    player->SkillManager()->AddSkill(*Type::Find("GatlinSkill"), true);
    boss->DimensionGate();
    ASSERT_TRUE(RunUntil([&] { return Length(player->Position()) < 3; }, 11));
    Tap(InputConsts::Prop);
    EXPECT_LT(Time::Scale(), 1);
    ASSERT_TRUE(RunUntil([&] { return !player->object->IsActive(); }, 11));
    MakeObject<TimeStop>()->Begin(player);
    EXPECT_EQ(Time::Scale(), 1) << "the dark doesn't last longer for whoever aims";
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled()) << "no menu opens behind the dark";
    Run(2);
    Ref<StoryDialoguePanel> dialogue = UIManager::Instance()->GetUIForm<StoryDialoguePanel>();
    EXPECT_TRUE(dialogue->IsShow() && dialogue->Get<InFront>());
    EXPECT_FALSE(RunUntil([] { return Standstill::isAnywhere; }, 8)) << "an apple would hold the story, too";
    auto readOn = [] {
        Tap(InputConsts::Attack);
        return BattleManager::instance->hasEnd;
    };
    ASSERT_TRUE(RunUntil(readOn));
    EXPECT_TRUE(BattleManager::instance->isLoseByBattle10DimensionGate);
}

TEST_F(BossCubeTest, TheGateShutsWhenTheBossDies) {
    Meet();
    boss->DimensionGate();
    Run(2.6f);
    boss->Dead();
    player->object->SetPosition(Zero);
    Run(3);
    EXPECT_TRUE(player->object->IsActive());
}
