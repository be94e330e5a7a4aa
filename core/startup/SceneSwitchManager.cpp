#include "core/startup/SceneSwitchManager.h"

#include "battle/BattleManager.h"
#include "core/scene/BGMControl.h"
#include "core/startup/SceneStartSetting.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Standstill.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Silence.h"
#include "engine/runtime/Guard.h"
#include "engine/sound/Sound.h"
#include "frontend/LoadingPanel.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

REGISTER_ENUM(SceneType) {
    Member("HomeScene", SceneType::HomeScene);
    Member("BattleScene", SceneType::BattleScene);
    Member("RestScene", SceneType::RestScene);
    Member("PerformanceMatch", SceneType::PerformanceMatch);
    Member("ChallengeMatch", SceneType::ChallengeMatch);
}

namespace {

// Real seconds in which the loading screen covers the old scene, and uncovers the new one.
constexpr float CoverTime = 0.6f;
constexpr float FadeTime = 0.5f;
constexpr int PercentPerFrame = 10;

const char* const Arena = "ArenaBase";

Ref<SceneLoading> loading;   // held back until the screen is covered

std::string NameOf(SceneType type) { return Type::Of<SceneType>().EnumName(static_cast<int64_t>(type)); }

}   // namespace

bool SceneSwitchManager::MayLoad(const std::string& sceneName) {
    if (isLoadingScene) return false;
    if (Scenes::Exists(sceneName)) return true;
    Log::Error("there is no scene '", sceneName, "' to go to");
    beforeSceneLoadedAction = nullptr;
    return false;
}

void SceneSwitchManager::LoadScene(const std::string& sceneName, std::function<void()> callback) {
    if (MayLoad(sceneName)) Routines::Start(Load(sceneName, std::move(callback)));
}

void SceneSwitchManager::LoadScene(SceneType sceneType, std::function<void()> callback) {
    if (!MayLoad(NameOf(sceneType))) return;
    LastLoadSceneType = sceneType;
    LoadScene(NameOf(sceneType), std::move(callback));
}

void SceneSwitchManager::LeaveForRestRoom() {
    LoadScene(SceneType::RestScene, [] { PlayerInputManager::SetPlayerActionEnabled(true); });
}

void SceneSwitchManager::LoadBattleScene(int bossIndex, std::function<void()> callback) {
    std::string bossScene = NameOf(SceneType::BattleScene) + "_" + std::to_string(bossIndex);
    if (!MayLoad(bossScene)) return;
    LastLoadSceneType = SceneType::BattleScene;
    beforeSceneLoadedAction = [bossScene] { AddScene(bossScene); };
    LoadScene(Arena, std::move(callback));
}

void SceneSwitchManager::AddScene(const std::string& sceneName) { loading->AddScene(sceneName); }

const std::string& SceneSwitchManager::CurrentSceneName() {
    if (currentSceneName.empty()) currentSceneName = Scenes::ActiveName();
    return currentSceneName;
}

// Goes with the routine, also when the game ends in the middle of a load.
struct SceneSwitchManager::LoadingMark {
    LoadingMark() { isLoadingScene = true; }
    ~LoadingMark() { isLoadingScene = false; }
};

// What belongs to the scenes runs guarded, so that a fault there can't leave the game loading for ever.
Routine SceneSwitchManager::Load(std::string sceneName, std::function<void()> callback) {
    Sound::StopAll();
    std::optional<LoadingMark> mark(std::in_place);
    // Whatever the player did in the old scene now, the new one would inherit or lose.
    std::optional<Input::Silence> silence(std::in_place);
    BeforeLoadNewScene();
    currentSceneName = sceneName;
    Guard::Run("covering the old scene", CoverOldScene);
    Guard::Run("stopping the old scene", StopOldScene);
    co_await RealSeconds(CoverTime);
    Guard::Run("hiding the old scene", StopDrawingOldScene);

    loading = Scenes::Load(sceneName, true);
    while (!loading->IsReady()) co_await NextFrame();
    for (int progress = PercentPerFrame; progress <= 100; progress += PercentPerFrame) {
        SetLoadingPercentage(progress);
        co_await NextFrame();
    }

    if (auto action = std::exchange(beforeSceneLoadedAction, nullptr)) {
        Guard::Run("adding to the loaded scene", action);
        co_await EndOfFrame();
    }
    loading->Allow();
    co_await Until([] { return !loading; });
    silence.reset();
    Standstill::Set({});

    Guard::Run("uncovering the new scene", UncoverNewScene);
    co_await RealSeconds(CoverTime);

    Guard::Run("closing the loading screen", [] { UIManager::Instance()->CloseUIForm<LoadingPanel>(); });
    mark.reset();   // a handler may ask for the next scene
    SceneLoaded();
    if (callback) callback();
}

void SceneSwitchManager::CoverOldScene() {
    Ref<UIManager> ui = UIManager::Instance();
    bool isNovice = SceneStartSetting::IsNoviceScene();
    ui->FadeIn(isNovice ? 0 : 0.1f);

    Ref<LoadingPanel> panel = ui->ShowUIForm<LoadingPanel>();
    if (!panel) return;
    panel->UpdateLoadingProgress(0);
    // These two end on a picture that the loading screen takes over.
    Ref<BattleManager> battle = BattleManager::instance;
    bool atOnce = isNovice || (battle && battle->isLoseByBattle10DimensionGate);
    panel->DoFade(atOnce ? 1 : 0, 1, atOnce ? 0 : FadeTime);
}

// Whoever fell there now would take his defeat along into the next battle. The forms go on, since the loading screen is
// one of them.
void SceneSwitchManager::StopOldScene() {
    Ref<SceneObject> canvas = UIManager::Instance()->RootCanvas();
    const SceneObject* forms = canvas ? canvas->Root() : nullptr;
    std::vector<Ref<SceneObject>> old;
    for (SceneObject* root : Scenes::AllRoots()) {
        if (root->GetScene() != Scenes::Lasting() && root != forms) old.emplace_back(root);
    }
    Standstill::Set(old);
}

// Nobody sees it behind the loading screen, and without it the frames of the bar are short.
void SceneSwitchManager::StopDrawingOldScene() {
    Ref<Camera> camera = Camera::Main();
    bool isCovered = LoadingPanel::instance && LoadingPanel::instance->IsShow();
    if (isCovered && camera && camera->object->GetScene() == Scenes::Active()) camera->SetEnabled(false);
}

void SceneSwitchManager::UncoverNewScene() {
    Ref<UIManager> ui = UIManager::Instance();
    if (Ref<LoadingPanel> panel = ui->ShowUIForm<LoadingPanel>()) {
        panel->UpdateLoadingProgress(100);
        panel->DoFade(1, 0, FadeTime);
    }
}

void SceneSwitchManager::SetLoadingPercentage(int displayProgress) {
    if (LoadingPanel::instance) LoadingPanel::instance->UpdateLoadingProgress(displayProgress);
}

void SceneSwitchManager::AutoInit() {
    isLoadingScene = false;
    currentSceneName.clear();
    beforeSceneLoadedAction = nullptr;
    LastLoadSceneType = SceneType::HomeScene;
    Scenes::Loaded.Add(SceneManager_sceneLoaded);
}

void SceneSwitchManager::SceneManager_sceneLoaded(const std::string& sceneName) {
    if (sceneName != NameOf(SceneType::HomeScene) && sceneName != NameOf(SceneType::RestScene)) return;
    CommonUtil::DelayFrameDoAction(1, BGMControl::Play);
}
