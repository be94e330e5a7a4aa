#include "battle/Battle0PlotController.h"
#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "core/config/SettingManager.h"
#include "engine/ui/text/Label.h"
#include "frontend/battles/BattleLaunch.h"
#include "player/PlayerEventType.h"
#include "player/PlayerManager.h"
#include "props/PickableProp.h"
#include "props/PickablePropManager.h"
#include "tests/battle/career/CareerTest.h"
#include "tests/support/ArenaTest.h"
#include "ui/guide/GuideHintPanel2.h"
#include "ui/guide/GuideTouchHintPanel.h"
#include "ui/rewards/UnlockFansPanel.h"

namespace {

using Stage = Battle0PlotController::PlotStage;

class TutorialTest : public CareerTest {
public:
    TutorialTest() {
        Plot().SetStoryPlotIndex(0);
        BattleLaunch::ChooseTutorial();
        Ref<SceneLoading> loading = Scenes::Load("ArenaBase", true);
        loading->AddScene("BattleScene_0");
        loading->Allow();
        Frames(3);
    }

    static Ref<Battle0PlotController> Lessons() { return Scenes::Find<Battle0PlotController>(); }
    static bool Reaches(Stage stage) {
        return RunUntil([=] { return Lessons()->CurrentStage() == stage; }, 25);
    }
    template <class Form>
    static bool IsShown() {
        return UIManager::Instance()->IsPanelShow<Form>();
    }
    static void DoAsAsked(const char* key) {
        ASSERT_TRUE(RunUntil(
            [] { return IsShown<GuideTouchHintPanel>() && PlayerInputManager::PlayerActionEnabled(); }, 25))
            << key;
        Frames(2);
        EXPECT_NE(UIManager::Instance()->GetUIForm<GuideTouchHintPanel>()->keyLabel->Text().find(key),
                  std::string::npos);
        PressKey(key);
        ASSERT_TRUE(RunUntil([] { return !IsShown<GuideTouchHintPanel>(); })) << key;
    }
    static void ReadCard() {
        ASSERT_TRUE(RunUntil(
            [] {
                return IsShown<GuideHintPanel2>() &&
                       UIManager::Instance()->GetUIForm<GuideHintPanel2>()->CanSkip();
            },
            25));
        PressKey("F5");
    }
    static void Report(PlayerEventType event) { PlayerManager::TriggerPlayerEvent(event); }
};

}   // namespace

TEST_F(TutorialTest, TeachesOneThingAfterTheOtherAndLeadsIntoTheRestRoom) {
    Ref<UnitBase> boss = Lessons()->m_BossUnit;
    for (const char* key : {"W", "J", "L", "Space"}) DoAsAsked(key);
    EXPECT_FALSE(boss->object->IsActive());
    ReadCard();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    for (int blow = 0; blow < 100 && Lessons()->CurrentStage() == Stage::MissionHint; ++blow) {
        player->object->SetPosition(boss->Position() + boss->object->Forward() * 2.8f);
        player->FacePosition(boss->Position());
        PressKey("J");
        Frames(8);
    }
    EXPECT_EQ(boss->HpPercent(), 1);
    ReadCard();
    DoAsAsked("U");
    ReadCard();
    ASSERT_TRUE(RunUntil(
        [&] {
            if (auto gold = PickablePropManager::instance->GetRandomGold(); gold && gold->Position().y < 1.5f)
                player->object->SetPosition(Flat(gold->Position()));
            return Lessons()->CurrentStage() == Stage::RenaHint;
        },
        30))
        << "the gold that is thrown is enough for the request";
    ReadCard();
    DoAsAsked("J");
    ReadCard();
    Run(4);
    Ref<BossUnitPart> gun = boss->object->GetBelow<BossUnitPart>();
    gun->ReceiveDamage(ArenaTest::Blow(gun, gun->HpCurrent(), player));
    ASSERT_TRUE(Reaches(Stage::PropHint));
    Report(PlayerEventType::GetBossItem);   // before the card has come
    ReadCard();
    EXPECT_EQ(Lessons()->CurrentStage(), Stage::GetProp);

    boss->SetDead();
    int gold = GameSaveDataManager::GetGold();
    auto isWelcomed = [] {
        if (IsShown<UnlockFansPanel>()) PressKey("Return");
        return Scenes::ActiveName() == "RestScene" && Service<Dialogs>().Say().IsShown();
    };
    ASSERT_TRUE(RunUntil(isWelcomed, 40));
    EXPECT_GT(GameSaveDataManager::GetGold(), gold);
    EXPECT_GT(GameSaveDataManager::GetFansCount(), 0);
    EXPECT_FALSE(Plot().unlockedFansIDList.empty());
    EXPECT_TRUE(PlayerInputManager::UIActionEnabled());
    EXPECT_TRUE(SettingManager::GetSettings().skipTutorial);
    EXPECT_EQ(Plot().StoryPlotIndex(), 10);
}

TEST_F(TutorialTest, WhoJustStrikesAtTheBossAlsoGetsToTheLastLessons) {
    for (const char* key : {"W", "J", "L", "Space"}) DoAsAsked(key);
    ReadCard();
    Lessons()->MoveOnToStage(Stage::StartBossAI);
    Ref<UnitBase> boss = Lessons()->m_BossUnit;
    boss->ReceiveDamage(ArenaTest::Blow(boss, boss->HpMax() / 2, PlayerUnit::Current()));
    EXPECT_EQ(Lessons()->CurrentStage(), Stage::PropHint);
}

TEST_F(TutorialTest, WhoFallsDuringAHintFightsAtOnceTheNextTime) {
    ASSERT_TRUE(RunUntil(IsShown<GuideTouchHintPanel>, 25));
    Ref<Battle0PlotController> first = Lessons();
    BattleManager::instance->Lose();
    ASSERT_TRUE(
        RunUntil([&] { return !first && Lessons() && Lessons()->m_BossUnit->object->IsActive(); }, 25));
    Frames(2);
    EXPECT_TRUE(PlayerInputManager::UIActionEnabled());
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
    EXPECT_EQ(Plot().StoryPlotIndex(), 0);
}

TEST_F(TutorialTest, WhoKnowsItMaySkipIt) {
    SettingManager::GetSettings().skipTutorial = true;
    PressKey("Escape");
    ASSERT_TRUE(RunUntil([] { return Scenes::ActiveName() == "RestScene"; }));
    EXPECT_EQ(Plot().StoryPlotIndex(), 10);
}

TEST_F(TutorialTest, ACardWithBrokenTagsIsTypedToItsEnd) {
    UIManager::Instance()->ShowUIForm<GuideHintPanel2>()->SetContent({}, "", "a < b <color=red>c</size> >");
    ReadCard();
    EXPECT_FALSE(IsShown<GuideHintPanel2>());
}
