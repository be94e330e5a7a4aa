#pragma once

#include "core/startup/SceneType.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/Routine.h"

#include <functional>
#include <string>

// Changes scenes behind the loading screen. A request while a load runs is ignored; one for a scene that does
// not exist leaves everything as it is.
//
// BeforeLoadNewScene comes at once, Scenes::Loaded when the new scene is alive, SceneLoaded and then the
// callback when the loading screen has closed. Both of these may ask for the next scene.
class SceneSwitchManager {
public:
    static void LoadScene(const std::string& sceneName, std::function<void()> callback = {});
    static void LoadScene(SceneType sceneType, std::function<void()> callback = {});
    static void LeaveForRestRoom();   // where the player may move at once
    // The arena with the scene of this boss added to it.
    static void LoadBattleScene(int bossIndex, std::function<void()> callback = {});

    static bool IsLoadingScene() { return isLoadingScene; }
    static const std::string& CurrentSceneName();

    // Of the last load by type or for a battle; loads by plain name leave it.
    static inline SceneType LastLoadSceneType = SceneType::HomeScene;
    static inline Event<> BeforeLoadNewScene;
    static inline Event<> SceneLoaded;

    // Once, just before the loaded scene comes alive. Written right before the scene is asked for:
    //     beforeSceneLoadedAction = [] { SceneSwitchManager::AddScene("PerformanceMatch_2"); };
    //     LoadScene("PMBaseScene");
    static inline std::function<void()> beforeSceneLoadedAction;
    // Lets another scene come alive together with the one that is being loaded.
    static void AddScene(const std::string& sceneName);

    // Runs once when the program starts.
    static void AutoInit();

private:
    struct LoadingMark;
    static bool MayLoad(const std::string& sceneName);
    static Routine Load(std::string sceneName, std::function<void()> callback);
    static void CoverOldScene();
    static void StopOldScene();
    static void StopDrawingOldScene();
    static void UncoverNewScene();
    static void SetLoadingPercentage(int displayProgress);
    static void SceneManager_sceneLoaded(const std::string& sceneName);

    static inline bool isLoadingScene = false;
    static inline std::string currentSceneName;
    static inline const ResetAtStop reset{LastLoadSceneType,       BeforeLoadNewScene, SceneLoaded,
                                          beforeSceneLoadedAction, isLoadingScene,     currentSceneName};
};
