#include "battle/BattleManager.h"
#include "core/startup/SceneEventTrigger.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "frontend/LoadingPanel.h"
#include "tests/support/EngineTest.h"
#include "ui/framework/UIManager.h"

namespace {

std::vector<std::string> diary;

// Stands in each of the test's scenes.
class SceneWitness : public Component {
public:
    void OnCreate() override { Note("created"); }
    void OnStart() override { Note("started"); }
    void OnDestroy() override { Note("gone"); }
    void Note(const std::string& what) { diary.push_back(object->Name() + " " + what); }
};
REGISTER_COMPONENT(SceneWitness) { Operation("Note", &SceneWitness::Note); }

class SceneSwitchTest : public EngineTest {
public:
    SceneSwitchTest() {
        SceneSwitchManager::AutoInit();
        Scenes::Load("HomeScene");
        Frames(2);
        diary.clear();
        int before = SceneSwitchManager::BeforeLoadNewScene.Add([] { diary.push_back("before"); });
        int after = SceneSwitchManager::SceneLoaded.Add([] { diary.push_back("after"); });
        Scenes::Loaded.Add([](const std::string& name) { diary.push_back(name + " loaded"); });
        forget = [before, after] {
            SceneSwitchManager::BeforeLoadNewScene.Remove(before);
            SceneSwitchManager::SceneLoaded.Remove(after);
        };
    }
    ~SceneSwitchTest() override { forget(); }

    static void Finish() {
        for (int i = 0; i < 200 && SceneSwitchManager::IsLoadingScene(); ++i) Frames(1);
        EXPECT_FALSE(SceneSwitchManager::IsLoadingScene());
    }
    static std::function<void()> Note(const char* what) {
        return [what] { diary.push_back(what); };
    }

private:
    std::function<void()> forget;
};

}   // namespace

TEST_F(SceneSwitchTest, SignalsComeInOrderAndABattleComesAliveAsOne) {
    SceneSwitchManager::LoadBattleScene(3, Note("callback"));
    EXPECT_EQ(diary, std::vector<std::string>{"before"});
    Finish();
    const std::vector<std::string> order = {"before",
                                            "HomeScene gone",
                                            "ArenaBase created",
                                            "BattleScene_3 created",
                                            "ArenaBase loaded",
                                            "BattleScene_3 loaded",
                                            "ArenaBase started",
                                            "BattleScene_3 started",
                                            "after",
                                            "callback"};
    EXPECT_EQ(diary, order);
    EXPECT_EQ(SceneSwitchManager::CurrentSceneName(), "ArenaBase");
    EXPECT_EQ(SceneSwitchManager::LastLoadSceneType, SceneType::BattleScene);
}

TEST_F(SceneSwitchTest, RequestsDuringALoadChangeNothing) {
    SceneSwitchManager::LoadBattleScene(3, Note("first"));
    SceneSwitchManager::LoadScene(SceneType::RestScene, Note("second"));
    Run(0.3f);
    SceneSwitchManager::LoadScene("HomeScene", Note("third"));
    Finish();
    EXPECT_EQ(diary.back(), "first");
    EXPECT_EQ(SceneSwitchManager::LastLoadSceneType, SceneType::BattleScene);
    EXPECT_TRUE(Scenes::FindByName("BattleScene_3"));
}

TEST_F(SceneSwitchTest, TheNextLoadMayBeginWhereTheLastOneEnds) {
    SceneSwitchManager::LoadScene("ArenaBase", [] { SceneSwitchManager::LoadScene(SceneType::RestScene); });
    Finish();
    Finish();
    EXPECT_EQ(Scenes::ActiveName(), "RestScene");
}

TEST_F(SceneSwitchTest, UnknownScenesLeaveEverythingAsItIs) {
    ExpectError("there is no scene 'Atlantis'");
    ExpectError("there is no scene 'BattleScene_99'");
    SceneSwitchManager::beforeSceneLoadedAction = Note("never");
    SceneSwitchManager::LoadScene("Atlantis", Note("never"));
    SceneSwitchManager::LoadBattleScene(99, Note("never"));
    EXPECT_FALSE(SceneSwitchManager::IsLoadingScene());
    EXPECT_EQ(SceneSwitchManager::LastLoadSceneType, SceneType::HomeScene);
    EXPECT_EQ(SceneSwitchManager::CurrentSceneName(), "HomeScene");
    SceneSwitchManager::LoadScene("RestScene");   // a plain name keeps the type
    Finish();
    EXPECT_EQ(diary.back(), "after");
    EXPECT_EQ(SceneSwitchManager::LastLoadSceneType, SceneType::HomeScene);
    for (const std::string& line : diary) EXPECT_NE(line, "never");
}

TEST_F(SceneSwitchTest, TheLoadingScreenCoversTheChangeAndCounts) {
    Time::SetPaused(true);   // loads are asked for from the pause menu too
    SceneSwitchManager::LoadScene("RestScene");
    std::string percents, lastText;
    double uncovered = 0, start = Time::Real();
    float covered = 0;
    while (SceneSwitchManager::IsLoadingScene()) {
        Frames(1);
        if (!LoadingPanel::instance || !LoadingPanel::instance->IsShow()) continue;
        std::string text = LoadingPanel::instance->LoadingProgressLabel->Text();
        if (text != lastText) percents += text + " ";
        lastText = text;
        bool isNewScene = Scenes::ActiveName() == "RestScene";
        float alpha = CanvasGroup::Of(*LoadingPanel::instance->object).alpha;
        if (!isNewScene) covered = alpha;
        if (isNewScene && uncovered == 0) {
            uncovered = Time::Real();
            EXPECT_GT(alpha, 0.9f) << "the new scene shows at once";
        }
    }
    EXPECT_GT(covered, 0.9f) << "the old scene goes at once";
    EXPECT_EQ(percents, "0% 10% 20% 30% 40% 50% 60% 70% 80% 90% 100% ");
    // 0.6 s, ten frames of the bar and a few for the load itself; then 0.6 s more.
    EXPECT_NEAR(uncovered - start, 0.6 + 10 * FrameTime, 4 * FrameTime);
    EXPECT_NEAR(Time::Real() - uncovered, 0.6, 2 * FrameTime);
}

// Whoever switches actions on meanwhile, as forms do that close.
TEST_F(SceneSwitchTest, NoDeviceReachesTheSceneThatIsBeingLeft) {
    constexpr int Yes = 0, No = 1, Hit = 6;
    int presses = 0;
    bool isDown = false;
    SceneSwitchManager::LoadScene("RestScene");
    for (double next = 0; SceneSwitchManager::IsLoadingScene(); Frames(1)) {
        for (int category : {1, 2}) Input::SetCategoryEnabled(category, true);
        const bool isOld = Scenes::ActiveName() == "HomeScene";
        bool isHeard = Input::AnyWentDown() || !Input::Pointers().empty();
        for (int action : {Yes, No, Hit}) isHeard = isHeard || Input::IsHeld(action);
        EXPECT_FALSE(isOld && isHeard);
        presses += !isOld && isHeard;
        if (Time::Real() < next) continue;
        next = Time::Real() + 0.1;
        isDown = !isDown;
        for (Input::Key key : {Input::Key::Escape, Input::Key::Return, Input::Key::J})
            isDown ? Input::Feed::Press(key) : Input::Feed::Release(key);
        isDown ? Input::Feed::Touch(1, {100, 100}) : Input::Feed::LiftFinger(1);
    }
    EXPECT_GT(presses, 0) << "the new scene takes them";
}

// Somebody could still fall there, and his defeat would go along.
TEST_F(SceneSwitchTest, NothingMoreHappensInTheSceneThatIsBeingLeft) {
    Timers::After(
        0.1, [] { diary.push_back("late"); }, Scenes::Find<SceneWitness>());
    SceneSwitchManager::LoadScene("RestScene");
    Finish();
    EXPECT_EQ(std::ranges::count(diary, "late"), 0);
    Timers::After(
        0.1, [] { diary.push_back("on time"); }, Scenes::Find<SceneWitness>());
    Run(0.2f);
    EXPECT_EQ(diary.back(), "on time");
}

TEST_F(SceneSwitchTest, ScenesMayReactToTheChange) {
    Ref<SceneWitness> witness = Scenes::Find<SceneWitness>();
    Ref<SceneEventTrigger> trigger = witness->object->Add<SceneEventTrigger>();
    trigger->onBeforeLoadNewScene = {{witness->object, "Note", {Value("waves")}}};
    Frames(1);
    SceneSwitchManager::LoadScene("RestScene");
    EXPECT_EQ(diary.back(), "HomeScene waves");
    Finish();
}

TEST_F(SceneSwitchTest, HomeAndRestRoomBeginTheirMusicAFrameLater) {
    auto posted = [] { return Sound::PostedSounds().size(); };
    size_t before = posted();
    Scenes::Load("RestScene");
    Frames(1);
    EXPECT_EQ(posted(), before);
    Frames(1);
    EXPECT_EQ(posted(), before + 1);
    // A boss that comes along has no music of its own.
    Ref<SceneLoading> loading = Scenes::Load("RestScene", true);
    loading->AddScene("BattleScene_3");
    loading->Allow();
    Frames(5);
    EXPECT_EQ(posted(), before + 2);
}
