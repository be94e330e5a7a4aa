#include "tests/ui/FormTest.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/SceneStartSetting.h"
#include "core/time/TimeManager.h"
#include "engine/Pool.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/ui/controls/Button.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "frontend/EscMenu.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "swordcasting/BackpackData.h"
#include "tests/support/ArenaTest.h"
#include "units/UnitBase.h"

namespace {

// A player who falls in a battle.
class FirstAidTest : public FormTest {
public:
    FirstAidTest() {
        MakeObject<TimeManager>();
        BattleManager::instance = MakeObject<BattleManager>();
        MakeObject<Pool>()->poolName = "FX";
        ArenaTest::SetSceneType(SceneType::BattleScene);
        ArenaTest::AddFloor();

        Ref<SceneObject> object = SceneObject::New("Player");
        object->SetTag("Player");
        object->SetActive(false);
        object->Add<Body>()->useGravity = false;
        player = object->Add<UnitBase>();
        player->StatusData.HpData = 100;
        player->OnDeadOver.Add([this](Ref<UnitBase>) { ++deaths; });
        object->SetActive(true);
        Frames(1);
    }

    Ref<UnitBase> player;
    int deaths = 0;
};

class RevivalTest : public ArenaTest {};

constexpr int Kit = 5012;

}   // namespace

TEST_F(FirstAidTest, AKitBringsThePlayerBackOnceABattle) {
    BackpackData::Instance().Add({.itemId = Kit}, 2);
    player->SetDead();
    Run(1);
    ASSERT_TRUE(Forms()->IsPanelShow<ConfirmPanel>());
    EXPECT_EQ(deaths, 0);
    EXPECT_TRUE(player->Rigidbody()->isKinematic);
    Forms()->GetUIForm<ConfirmPanel>()->confirmButton->Click();
    EXPECT_EQ(BackpackData::Instance().Find(Kit)->count, 1);
    Run(2);
    EXPECT_TRUE(player->IsDead());
    Run(2);
    EXPECT_EQ(player->HpCurrent(), 100);
    EXPECT_FALSE(player->Rigidbody()->isKinematic) << "free to walk";
    player->TryDamage(UnitDamageInfo().SetUnits(player, nullptr));
    EXPECT_TRUE(player->InvincibleState.IsActive());
    Run(3);
    EXPECT_FALSE(player->InvincibleState.IsActive());
    EXPECT_FALSE(player->WaitReBirthState.IsActive());

    player->SetDead();
    Run(0.5f);
    EXPECT_FALSE(Forms()->IsPanelShow<ConfirmPanel>());
    EXPECT_EQ(deaths, 1);
}

TEST_F(RevivalTest, WhoWasRevivedDoesNotReelFromTheBlowThatKilledHim) {
    Ref<PlayerUnit> player = AddPlayer();
    player->WaitReBirthState.SetState(true);
    Run(0.5f);
    player->SetDead();
    player->HitFly({6, 8, 0});   // told after the death
    player->Animator()->SetTrigger(UnitBase::AniHitFlyTrigger);
    player->ReBirthOnWaitBirth(1);
    for (int frame = 0; frame < 30; ++frame) {
        Frames(1);
        ASSERT_FALSE(player->Animator()->Current().Is("KnockedUp")) << "frame " << frame;
    }
}

TEST_F(RevivalTest, WhoRisesJustAsHisFallEndsIsFreeToWalk) {
    Ref<PlayerUnit> player = AddPlayer();
    player->WaitReBirthState.SetState(true);
    Run(0.5f);
    player->SetDead();
    player->Animator()->SetBool(UnitBase::Ani_DeadBoolConditionString, true);
    Run(1.35f);
    player->ReBirthOnWaitBirth(1);
    Run(0.5f);
    EXPECT_FALSE(player->Rigidbody()->isKinematic);
}

// The menu has opened in the frame of the last blow.
TEST_F(RevivalTest, WhoGivesUpWhileAKitBringsHimBackHasLost) {
    Ref<PlayerUnit> player = LoadBattle(1);
    BackpackData::Instance().Add({.itemId = Kit}, 1);
    Tap(InputConsts::Rena);   // his drone charges from now on
    Ref<EscMenu> menu = UIManager::Instance()->ShowUIForm<EscMenu>();
    player->SetDead();
    auto confirm = [] {
        Run(0.6f);
        UIManager::Instance()->GetUIForm<ConfirmPanel>()->confirmButton->Click();
        Run(0.6f);
    };
    confirm();
    menu->BackToRestRoom();
    confirm();
    EXPECT_TRUE(BattleManager::TempResourceManager().isMatchLose);
    Run(2);
    EXPECT_TRUE(player->IsDead()) << "nobody rises in a lost battle";
    for (int button : {InputConsts::Perform, InputConsts::Rena}) {
        Tap(button);
        EXPECT_NE(Sound::PostedSounds().back().event, "Play_UI_Error")
            << "his buttons are of no use any more";
    }
}

TEST_F(RevivalTest, WhoDiesInTheAirComesDown) {
    Ref<PlayerUnit> player = LoadBattle(1);
    for (int frames : {5, 0}) {   // at first he still counts as on the ground
        SCOPED_TRACE(frames);
        player->object->SetPosition(player->Position() + Up * 2.0f);
        player->Rigidbody()->velocity = Up * player->JumpPower;
        Frames(frames);
        player->SetDead();
        Run(1);
        EXPECT_LT(player->Position().y, 0.1f);
        player->Revive(1);
    }
}

TEST_F(FirstAidTest, WithoutAKitAVideoDoesTheSame) {
    Service<RewardedVideos>().waitWithoutProvider = 1;
    player->SetDead();
    Run(1);
    ASSERT_TRUE(Forms()->IsPanelShow<ConfirmWatchAdPanel>());
    Forms()->GetUIForm<ConfirmWatchAdPanel>()->confirmButton->Click();
    Run(5.5f);
    EXPECT_EQ(player->HpCurrent(), 100);
}

// With a pad, jumping is the button that gives up, and dashing the one that takes a kit.
TEST_F(FirstAidTest, WhoPressesOnAsInTheFightGivesNoAnswer) {
    BackpackData::Instance().Add({.itemId = Kit}, 1);
    player->SetDead();
    for (int i = 0; i < 8; ++i) {
        PressPad(i % 2 ? Input::PadElement::A : Input::PadElement::B);
        Run(0.2f);
    }
    EXPECT_TRUE(Forms()->IsPanelShow<ConfirmPanel>());
    EXPECT_EQ(BackpackData::Instance().GetItemCount(Kit), 1);
    Run(0.5f);
    PressPad(Input::PadElement::B);
    EXPECT_EQ(BackpackData::Instance().GetItemCount(Kit), 0);
}

TEST_F(FirstAidTest, WhoDoesNotChooseInTimeIsLost) {
    player->SetDead();
    Run(9.5f);
    Service<Device>().WentToBackground();   // all the time anew for whoever is called away
    Run(9.5f);
    EXPECT_EQ(deaths, 0);
    Run(1.5f);
    EXPECT_EQ(deaths, 1);
    EXPECT_FALSE(Forms()->IsPanelShow<ConfirmWatchAdPanel>());
}

TEST_F(FirstAidTest, WhoWinsWhileTheyLieThereGetsUp) {
    player->SetDead();
    Run(0.5f);
    BattleManager::instance->hasEnd = true;   // all of no bosses are dead
    Forms()->CloseAllUIForms();
    Run(0.5f);
    EXPECT_EQ(player->HpCurrent(), 100);
    EXPECT_EQ(deaths, 0);
}

TEST_F(FirstAidTest, WhoseBattleEndsUnderTheOfferKeepsHisKit) {
    BackpackData::Instance().Add({.itemId = Kit}, 1);
    for (bool isLost : {false, true}) {
        SCOPED_TRACE(isLost);
        BattleManager::instance->hasEnd = false;
        player->SetDead();
        Run(1);
        BattleManager::instance->hasEnd = true;
        BattleManager::TempResourceManager().isMatchLose = isLost;
        Forms()->GetUIForm<ConfirmPanel>()->confirmButton->Click();
        Run(0.5f);
        EXPECT_EQ(BackpackData::Instance().GetItemCount(Kit), 1);
        EXPECT_EQ(player->HpCurrent(), isLost ? 0 : 100);
    }
}

TEST_F(FirstAidTest, WhoLosesAShowStaysDown) {
    player->SetDead();
    Run(0.5f);
    BattleManager::instance->hasEnd = true;   // here, too, no boss is alive
    BattleManager::TempResourceManager().isMatchLose = true;
    Forms()->CloseAllUIForms();
    Run(0.5f);
    EXPECT_LE(player->HpCurrent(), 0);
}

TEST_F(FirstAidTest, WhoLosesWhileAKitBringsHimBackStaysDown) {
    BackpackData::Instance().Add({.itemId = Kit}, 1);
    player->SetDead();
    Run(1);
    Forms()->GetUIForm<ConfirmPanel>()->confirmButton->Click();
    Run(1);
    BattleManager::instance->hasEnd = BattleManager::TempResourceManager().isMatchLose = true;
    Forms()->CloseAllUIForms();
    Run(0.5f);
    EXPECT_LE(player->HpCurrent(), 0);
}
