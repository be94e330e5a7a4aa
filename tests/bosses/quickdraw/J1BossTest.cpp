#include "battle/BattleManager.h"
#include "bosses/quickdraw/J1BossActionManager.h"
#include "bosses/quickdraw/J1BossController.h"
#include "bosses/quickdraw/J1BossCore.h"
#include "bosses/quickdraw/J1BossDuel.h"
#include "engine/input/Feed.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/ui/Rect.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/input/InputConsts.h"
#include "player/input/TouchControllerManager.h"
#include "props/PickablePropManager.h"
#include "tests/bosses/BossTest.h"
#include "ui/battlehud/DuelQtePanel.h"

namespace {

// In his arena, at half his hit points, and doing only what he is told.
class J1BossTest : public BossTest {
public:
    J1BossTest()
        : player(LoadBattle(5)), dan(Scenes::Find<J1BossController>()), core(dan->Get<J1BossCore>()) {
        dan->AIScript()->Stop();
        dan->StopMove();
        dan->BaseAnimator->SetTrigger("ForceToRun");
        Run(1);
        core->HoldFire();
        core->SetHpPercent(0.5f);
        player->SetHpPercent(1);
    }

    Ref<DuelQtePanel> BeginCountdown() {
        dan->UseDuel();
        EXPECT_TRUE(RunUntil([] { return CameraController::instance->IsTpsCamera(); }, 8));
        return Scenes::Find<DuelQtePanel>();
    }
    void ExpectDuelToEnd() {
        EXPECT_TRUE(RunUntil([&] { return !dan->Get<J1BossDuel>()->IsDuelling(); }, 12));
        Run(1);
        EXPECT_EQ(player->ForbidDashOrderState.StateCount(), 0);
        EXPECT_EQ(core->InvincibleState.StateCount(), 0);
        EXPECT_FALSE(CameraController::instance->IsTpsCamera());
    }
    void ExpectDuelToBeLost() {
        ExpectDuelToEnd();
        EXPECT_LT(player->HpPercent(), 1);
        EXPECT_NEAR(core->HpPercent(), 0.6f, 0.03f);
    }

    Ref<PlayerUnit> player;
    Ref<J1BossController> dan;
    Ref<J1BossCore> core;
};

class J1BossFairnessTest : public BossTest {};

}   // namespace

TEST_F(J1BossFairnessTest, EveryBlowCanBeEvaded) {
    Ref<J1BossController> dan = MakeBoss<J1BossController>("Quickdraw");
    ExpectTimeToEvade(dan->object,
                      {[=] { dan->UseOnePunch(); }, [=] { dan->UseDoublePunch(); },
                       [=] { dan->UsePerformanceGetGatlin(); }, [=] { dan->UseGatlinAttack(); }},
                      {"OnePunch", "RightPunch", "LeftPunch", "GatlinAttack"});
}

TEST_F(J1BossTest, AShotWhenTheCrossesMeetFellsHim) {
    Ref<DuelQtePanel> panel = BeginCountdown();
    ASSERT_TRUE(RunUntil([&] { return panel->CrossDone->object->IsActive(); }, 5));
    Tap(InputConsts::Attack);
    ExpectDuelToEnd();
    EXPECT_TRUE(core->IsDead());
}

TEST_F(J1BossTest, AFingerWinsTheDuelAlsoWithAnItemAtHand) {
    Input::Feed::Touch(1, {500, 500});
    Input::Feed::LiftFinger(1);
    Ref<PickableProp> item =
        PickablePropManager::instance->CreatePickableProp("Prop_Sniper", player->Position() + Up);
    ASSERT_TRUE(RunUntil([&] {
        if (item) item->object->SetPosition(player->Position());
        return player->HasBossItemSkill();
    }));
    Ref<TouchControllerManager> controls = TouchControllerManager::instance;
    Vec2 attack = controls->GetAttackButtonRectTransform()->ScreenBox().Center();

    Ref<DuelQtePanel> panel = BeginCountdown();
    ASSERT_TRUE(RunUntil([&] { return panel->CrossDone->object->IsActive(); }, 5));
    Input::Feed::Touch(1, attack);
    Frames(2);
    Input::Feed::LiftFinger(1);
    ExpectDuelToEnd();
    EXPECT_TRUE(core->IsDead());
    EXPECT_TRUE(controls->m_PropButton->IsActive());
}

TEST_F(J1BossTest, AnEarlyShotLosesTheDuel) {
    BeginCountdown();
    Run(3.8f);
    Tap(InputConsts::Attack);
    ExpectDuelToBeLost();
}

TEST_F(J1BossTest, TheDuelWaitsInAPauseAndIsLostWithoutAShot) {
    Ref<DuelQtePanel> panel = BeginCountdown();
    Time::SetScale(0);
    Run(6);
    EXPECT_TRUE(panel->IsShow());
    Time::SetScale(1);
    ExpectDuelToBeLost();
}

TEST_F(J1BossTest, HisDeathEndsTheDuel) {
    BeginCountdown();
    core->SetDead();
    ExpectDuelToEnd();
}

TEST_F(J1BossTest, WhoFallsInTheCountdownAndRisesIsFoughtOn) {
    BeginCountdown();
    player->WaitReBirthState.SetState(true);
    player->SetDead();
    ExpectDuelToEnd();
    player->ReBirthOnWaitBirth(1);
    EXPECT_TRUE(RunUntil([&] { return dan->BaseAnimator->Current().HasTag("Rest"); }, 5));
}

TEST_F(J1BossTest, TheLassoHoldsForAWhile) {
    auto speed = player->UnitStatus().MoveSpdMax;
    dan->UseRope();
    ASSERT_TRUE(RunUntil([&] { return dan->status == J1BossController::ropeStatus::Get; }, 4));
    Run(4);
    EXPECT_TRUE(player->ForbidDashOrderState.IsActive());
    EXPECT_LT(player->UnitStatus().MoveSpdMax, speed);
    Run(0.7f);
    EXPECT_FALSE(player->ForbidDashOrderState.IsActive());
    EXPECT_EQ(player->UnitStatus().MoveSpdMax, speed);
}

TEST_F(J1BossTest, HisShowBringsAHatIfHeHasNoneAndHealthOtherwise) {
    core->hatPart->SetDead();
    dan->UsePerformance();
    Run(5);
    EXPECT_TRUE(dan->object->GetBelow<J1BossActionManager>()->hatGreen->IsActive());
    EXPECT_LE(core->HpPercent(), 0.51f);
    dan->UsePerformance();
    Run(5);
    EXPECT_NEAR(core->HpPercent(), 0.6f, 0.03f);
}

TEST_F(J1BossTest, LosingTheGatlingStunsHimAndEndsItsPhase) {
    dan->UsePerformanceGetGatlin();
    Run(4);
    EXPECT_TRUE(core->gatlinGunPart->look->IsActive());
    core->gatlinGunPart->SetDead();
    Run(0.5f);
    EXPECT_TRUE(dan->BaseAnimator->Current().Is("Stiff"));
    EXPECT_EQ(dan->BaseAnimator->Float("BossStatus"), 0);
}
