#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/stage/ArenaManager.h"
#include "battle/Battle14PlotController.h"
#include "battle/BattleManager.h"
#include "bosses/boss14/BossCommentaryDeskController.h"
#include "bosses/boss14/BossCommentaryDeskCore.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Scenes.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/CameraNoise.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/physics/Body.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/ui/controls/Button.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/EscMenu.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/input/InputConsts.h"
#include "props/PickablePropManager.h"
#include "props/actions/TimeStop.h"
#include "swordcasting/BackpackData.h"
#include "tests/bosses/BossTest.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/AudienceCutCamPanel.h"
#include "units/actions/ActionManagerBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

namespace {

using Boss14Test = BossTest;

// After the opening movie.
class Boss14BattleTest : public BossTest {
public:
    Boss14BattleTest()
        : player(LoadBattle(14)),
          desk(Scenes::Find<BossCommentaryDeskController>()),
          core(desk->Get<BossCommentaryDeskCore>()) {}

    static GamePlotData& Story() { return CurrentPlot(); }
    static bool IsViewShaken() {
        Ref<CameraNoise> noise = CameraController::instance->CurrentVirtualCam()->Get<CameraNoise>();
        return noise && noise->amplitude > 3;
    }
    void BringOutSlime() {
        core->SetDead();
        ASSERT_TRUE(RunUntil(IsViewShaken, 12)) << "the slime comes down heavily";
        ASSERT_TRUE(RunUntil([&] { return !player->ForbidMoveOrderState.IsActive(); }, 20));
    }

    Ref<PlayerUnit> player;
    Ref<BossCommentaryDeskController> desk;
    Ref<BossCommentaryDeskCore> core;
};

}   // namespace

TEST_F(Boss14Test, TheSlimesBlowsCanBeEvaded) {
    auto slime = MakeBoss<BossCommentaryDeskController>("Boss14");
    slime->BaseAnimator->SetFloat("State", 1);
    Run(1);
    ExpectTimeToEvade(slime->object, {[&] { slime->SlimeJumpAttack(); }, [&] { slime->SlimeDashAttack(); }},
                      {"SlimeJumpAttack", "SlimeDashAttack"});
}

TEST_F(Boss14Test, TheEasyModesHelpAlsoComesAgainstTheSlime) {
    BattleManager::OnBattleStarted.Add([] { BattleManager::SetCheatMode(true); });
    LoadBattle(14)->InvincibleState.SetState(true);
    Scenes::Find<BossCommentaryDeskCore>()->SetDead();
    EXPECT_TRUE(RunUntil([] { return bool(Scenes::FindByName("Prop_Assist")); }, 50));
}

TEST_F(Boss14BattleTest, GoldThatMissesIsGoldAgainAndGoldThatHurtsIsGone) {
    desk->StopAI();
    for (bool stepsAside : {true, false}) {
        player->object->SetPosition({-10, 0, -10});
        if (stepsAside) PickablePropManager::instance->CreatePickableProp("Prop_Gold3", {-10, 0.5f, 5});
        desk->ManipulatingGolds();
        Run(2.9f);
        EXPECT_EQ(desk->GoldOnGround(), 0);
        if (stepsAside) player->object->SetPosition({10, 0, -10});
        Run(0.8f);
        EXPECT_EQ(desk->GoldOnGround(), stepsAside ? 1 : 0);
        EXPECT_EQ(player->HpPercent() == 1, stepsAside);
        EXPECT_FALSE(desk->BaseAnimator->Bool("CastSkill"));
        for (const auto& gold : PickablePropManager::instance->GoldPropList)
            gold->object->SetPosition({-10, 0.5f, 5});
    }
}

TEST_F(Boss14BattleTest, AGuestWhoIsSkippedAsHeAppearsLeavesNoPicture) {
    Ref<Battle14PlotController> plot = SceneStartSetting::FlowchartPlotController();
    plot->NpcShowUp("Hong", 4, 1.6f, 0.7f);
    Frames(3);
    plot->NpcLeave();
    Run(0.5f);
    EXPECT_FALSE(UIManager::Instance()->IsPanelShow<AudienceCutCamPanel>());
}

TEST_F(Boss14BattleTest, TheSlamStrikesEverywhereButInTheAir) {
    core->SetHpPercent(0.9f);
    bool isUp = false, isStruck = false;
    auto slam = core->ActionManager()->GetAtkActionController()->FindAtkObjWithName("GroundPieceAttack");
    slam->OnAtkHelperObjDamageTargetEvent.Add(
        desk, [&](Ref<UnitBase> unit, Vec3) { isStruck |= unit->IsPlayerUnit(); });
    ArenaManager::instance->onGroundPieceRaised.Add(desk, [&] { isUp = true; });
    for (float height : {4.0f, 3.0f, 0.0f}) {   // in a jump, on the piece, on the ground
        auto survive = [&] {
            player->SetHpPercent(1);
            return isUp;
        };
        isUp = isStruck = false;
        ASSERT_TRUE(RunUntil(survive, 120));
        for (float time = 0; time < 1.8f; time += FrameTime) {
            player->object->SetPosition({-14, time < 1.55f ? height : 0, 9});
            player->Rigidbody()->velocity = Zero;
            Frames(1);
        }
        EXPECT_EQ(isStruck, height < 3);
    }
}

TEST_F(Boss14BattleTest, AFanThrowsARockInsteadOfAGift) {
    desk->StopAI();
    Ref<AudienceBase> fan = AudienceManager::instance->FindNearestFans();
    fan->DropItemToPlayer(fan->fansConfig.carriedProp, AudienceBase::AudienceDropItemType::Item);
    EXPECT_TRUE(RunUntil([&] { return player->HpPercent() < 1; }, 8));
}

TEST_F(Boss14BattleTest, TheDeskBreaksTheSlimeShrinksAndItsFallLeadsToTheEnding) {
    EXPECT_EQ(std::ranges::count(Story().openingAnimeWatchedBossIDList, 14), 1);
    core->ReceiveDamage(Blow(core, 100, player));
    EXPECT_LT(core->HpPercent(), 1) << "the shield is still up";
    EXPECT_EQ(core->object->LocalScale().x, 1);
    const std::string deskName = core->GetUnitName();

    player->object->SetPosition(core->Position() + core->object->Forward() * 3.0f);
    BringOutSlime();
    EXPECT_GT(Distance(Flat(player->Position()), Flat(core->Position())), 6) << "nobody stands inside it";
    EXPECT_TRUE(BattleManager::instance->hasEnd);
    EXPECT_GT(core->HpPercent(), 0.99f);
    EXPECT_NE(core->GetUnitName(), deskName);
    const float size = core->object->LocalScale().x;
    for (int i = 0; i < 10; ++i) core->ReceiveDamage(Blow(core, 1, player));
    EXPECT_NEAR(core->object->LocalScale().x / size, 0.904f, 0.001f);
    const auto attack = player->statusBase.AttackMax;
    const int defence = core->statusBase.DefendMax;
    EXPECT_TRUE(RunUntil([&] { return player->statusBase.AttackMax > attack * 2; }, 40));
    EXPECT_TRUE(RunUntil([&] { return core->statusBase.DefendMax < defence / 2; }, 10));

    core->SetDead();
    EXPECT_TRUE(SceneStartSetting::FlowchartPlotController()->m_Flowchart->IsBusy("Ending"));
    // Nobody can give up what he has won.
    Ref<EscMenu> menu = UIManager::Instance()->ShowUIForm<EscMenu>();
    EXPECT_FALSE(menu->backToRestRoomButton->object->IsActive());
    menu->Close();
    auto hasBothSwords = [] {
        Tap(InputConsts::UISubmit);
        return BackpackData::Instance().HasItem(3150) && BackpackData::Instance().HasItem(3177);
    };
    EXPECT_TRUE(RunUntil(hasBothSwords, 60));
}

TEST_F(Boss14BattleTest, TheSlimeListensToTheGuestsAlsoWhenTimeHasJustStoodStill) {
    BringOutSlime();
    MakeObject<TimeStop>()->Begin(player);
    ASSERT_TRUE(RunUntil([&] { return desk->AIScript()->IsPaused(); }));
    Ref<Battle14PlotController> plot = SceneStartSetting::FlowchartPlotController();
    plot->Pause();
    Run(6.5f);
    EXPECT_FALSE(desk->AIScript()->IsEnabled());
    plot->Resume();
    EXPECT_TRUE(desk->AIScript()->IsEnabled());
}

TEST_F(Boss14BattleTest, WhoLeavesBeforeTheEndingIsAskedAndHasLost) {
    BattleManager::currentChallengeId = 14;
    BattleManager::SetCheatMode(true);
    BringOutSlime();
    Ref<EscMenu> menu = UIManager::Instance()->ShowUIForm<EscMenu>();
    Run(0.3f);
    menu->BackToRestRoom();
    Run(0.6f);
    EXPECT_FALSE(SceneSwitchManager::IsLoadingScene());
    UIManager::Instance()->GetUIForm<ConfirmPanel>()->confirmButton->Click();
    EXPECT_TRUE(SceneSwitchManager::IsLoadingScene());
    EXPECT_TRUE(BattleManager::TempResourceManager().isMatchLose);
    EXPECT_EQ(BattleManager::TempResourceManager().lastBattleScore, BattleScoreChecker::LOSE_SCORE);
    EXPECT_EQ(BattleManager::TempResourceManager().lastGetBasicGold, 0);
    EXPECT_FALSE(Contains(Story().passedBattleChallengeIDList, 14)) << "the first victory is still to come";
    EXPECT_TRUE(BattleManager::IsCheatMode()) << "a video was watched for it";
}

// Until the slime has fallen nothing is won, whichever way the player leaves; afterwards nobody can lose it.
TEST_F(Boss14BattleTest, OnlyTheSlimesFallIsTheVictory) {
    const auto& gains = BattleManager::TempResourceManager();
    BringOutSlime();
    EXPECT_FALSE(gains.isOver) << "whoever closes the window would find it won";

    core->SetDead();
    Run(1);
    EXPECT_EQ(Story().GameStoryRound, 2);
    Tap(InputConsts::Menu);
    Run(0.3f);
    Ref<EscMenu> menu = UIManager::Instance()->GetUIForm<EscMenu>();
    ASSERT_TRUE(menu && menu->IsShow());
    menu->BackToRestRoom();
    EXPECT_TRUE(SceneSwitchManager::IsLoadingScene()) << "there is nothing left to give up";
    EXPECT_FALSE(gains.isMatchLose);
    EXPECT_FALSE(BattleResultRewardDetailPanel::needShow);
}

TEST_F(Boss14BattleTest, WhoKnowsTheStoryMaySkipTheOpeningAndIsAskedAboutTheEnding) {
    Story().GameStoryRound = 2;
    SceneSwitchManager::LoadBattleScene(14);
    ASSERT_TRUE(RunUntil([&] { return !desk && Scenes::Find<BossCommentaryDeskCore>(); }, 20));
    Run(3);
    ASSERT_FALSE(BattleManager::instance->isStarted);
    SceneStartSetting::FlowchartPlotController()->Skip();
    Run(0.5f);
    EXPECT_TRUE(BattleManager::instance->isStarted);
    EXPECT_EQ(std::ranges::count(Story().openingAnimeWatchedBossIDList, 14), 1);

    player = PlayerUnit::Current();
    core = Scenes::Find<BossCommentaryDeskCore>();
    BringOutSlime();
    core->SetDead();
    Run(2);
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<ConfirmPanel>());
    EXPECT_FALSE(SceneStartSetting::FlowchartPlotController()->m_Flowchart->IsBusy("Ending"));
}
