#include "arena/stage/StartMovieControl.h"
#include "battle/Battle0PlotController.h"
#include "battle/Battle14PlotController.h"
#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "core/time/TimeManager.h"
#include "devtools/console/ConsoleWindow.h"
#include "devtools/console/GameFramework.h"
#include "devtools/console/StateMachine.h"
#include "engine/data/Files.h"
#include "engine/data/INIParser.h"
#include "engine/input/Feed.h"
#include "engine/timelines/Timeline.h"
#include "engine/ui/CanvasGroup.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "tests/support/EngineTest.h"

namespace {

std::string pages;

class PageState : public IState {
public:
    void OnStateEnter() override { pages += Name() + "+ "; }
    void OnStateLeave() override { pages += Name() + "- "; }
    void OnStateOverride() override { pages += Name() + "| "; }
    void OnStateResume() override { pages += Name() + "> "; }
};
class FirstPage : public PageState {};
REGISTER_RECORD(FirstPage) { Note("Page", true); }
class SecondPage : public PageState {};
REGISTER_RECORD(SecondPage) { Note("Page", true); }
class LoosePage : public PageState {};
REGISTER_RECORD(LoosePage) {}

// With the game's own services.
class StartUpTest : public EngineTest {
public:
    StartUpTest() : EngineTest(GameSettings()) { SceneSwitchManager::AutoInit(); }
};

}   // namespace

TEST_F(StartUpTest, TheServicesAreMadeOnceAndStay) {
    Scenes::Load("ArenaBase");
    Frames(2);
    Ref<TimeManager> time = TimeManager::instance;
    EXPECT_EQ(time->object->Name(), "_GlobalObjects");
    EXPECT_EQ(time->GetTimeGroupByName("Boss").GroupName(), "Boss");
    Scenes::Load("ArenaBase");
    Frames(2);
    EXPECT_EQ(Scenes::FindAll<TimeManager>(), std::vector{time});
}

// Others begin with the opening show of the arena.
TEST_F(StartUpTest, TheFinalBattleBeginsWithItsOwnMovie) {
    for (bool isFinal : {false, true}) {
        Scenes::Load("ArenaBase");
        if (isFinal) MakeObject<Battle14PlotController>("Story")->object->SurviveSceneChange();
        Frames(3);
        EXPECT_EQ(bool(SceneStartSetting::instance->StartMovie), !isFinal);
        EXPECT_EQ(BattleManager::instance->isStarted, isFinal);
    }
}

TEST_F(StartUpTest, TheOpeningShowHandsOverToThePlayer) {
    Scenes::Load("ArenaBase");
    Frames(2);
    Input::Feed::Touch(1, {10, 10});
    Input::Feed::LiftFinger(1);
    Frames(2);
    Ref<SceneObject> controls = TouchControllerManager::instance->object->Child(0);
    EXPECT_FALSE(controls->IsActive());
    EXPECT_FALSE(BattleManager::instance->isStarted);
    Run(SceneStartSetting::instance->StartMovie->Get<Timeline>()->Duration() + 1);
    EXPECT_TRUE(BattleManager::instance->isStarted);
    EXPECT_TRUE(controls->IsActive());
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
}

TEST_F(StartUpTest, ASceneBeginsFreshBehindADarkScreen) {
    Scenes::Load("ArenaBase");
    Frames(2);
    Time::SetScale(0.1f);
    TimeManager::instance->Pause();
    PlayerInputManager::SetPlayerActionEnabled(false);

    Ref<SceneObject> scene = SceneObject::New("Start");
    scene->SetActive(false);
    scene->Add<SceneStartSetting>()->sceneType = SceneType::RestScene;
    scene->Add<Battle0PlotController>()->SetEnabled(false);   // its mere presence makes it the tutorial
    scene->SetActive(true);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(TimeManager::instance->GlobalTimeGroup().RealTimeScale(), 1);
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
    EXPECT_TRUE(SceneStartSetting::IsNoviceScene());
    EXPECT_FALSE(SceneStartSetting::instance->IsBattleScene());

    Ref<SceneObject> dark = Scenes::FindByName("DarkScreen");
    EXPECT_EQ(dark->Get<CanvasGroup>()->alpha, 1);
    Run(0.5f);
    EXPECT_GT(dark->Get<CanvasGroup>()->alpha, 0);
    Run(0.6f);
    EXPECT_EQ(dark->Get<CanvasGroup>()->alpha, 0);

    scene->Destroy();
    Frames(1);
    EXPECT_TRUE(SceneStartSetting::IsNoviceScene()) << "while the next scene is loaded";
    MakeObject<SceneStartSetting>("Next")->SetEnabled(false);
    EXPECT_FALSE(SceneStartSetting::IsNoviceScene());
}

TEST_F(StartUpTest, TheConsoleShowsTheLogOnlyWhereItIsAllowed) {
    std::string developFile = Files::ProgramFolder() + "/develop.ini", own;
    const bool hasOwn = Files::Read(developFile, own);   // the developer's, who gets it back
    auto put = [&](const std::string& text) {
        Files::Write(developFile, text);
        GameConfig::DevelopConfig()->Open(developFile);   // an earlier test may have read another
    };
    Files::Delete(developFile);
    for (bool isAllowed : {false, true}) {
        if (isAllowed) put("[Develop]\nEnableConsole=1\n");
        Ref<GameFramework> framework = MakeObject<GameFramework>("Framework");
        Files::Delete(developFile);
        for (bool isWanted : {false, true}) {
            framework->logToView = isWanted;
            ConsoleWindow::Instance()->AddMessage("");
            Log::Warning("the roof leaks");
            std::string line = "<color=yellow>[Warning]</color>the roof leaks\n";
            EXPECT_EQ(ConsoleWindow::Instance()->Message(), isAllowed && isWanted ? line : "");
        }
        framework->DestroySelf();
        Frames(1);
    }
    if (hasOwn) put(own);
}

TEST_F(StartUpTest, PagesAreFoundByTheirMarkAndStacked) {
    StateMachine machine;
    EXPECT_EQ(machine.RegisterStateByAttributes("Page").size(), 2u);
    IState* first = machine.GetState("FirstPage");
    machine.RegisterStateByAttributes("Page");
    EXPECT_EQ(machine.GetState("FirstPage"), first) << "the first of a name stays";
    EXPECT_FALSE(machine.GetState("LoosePage"));

    machine.ChangeState("FirstPage");
    machine.ChangeState("Nowhere");
    machine.Push("SecondPage");
    machine.PopState();
    machine.ChangeState("SecondPage");
    EXPECT_EQ(pages, "FirstPage+ FirstPage| SecondPage+ SecondPage- FirstPage> FirstPage- SecondPage+ ");
}
