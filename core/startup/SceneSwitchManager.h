#pragma once

#include "core/startup/SceneType.h"
#include "engine/Event.h"

#include <functional>
#include <string>

// Changes scenes behind the loading screen. A request while a load runs is ignored.
class SceneSwitchManager {
public:
    static void LoadScene(const std::string& sceneName, std::function<void()> callback = {});
    static void LoadScene(SceneType sceneType, std::function<void()> callback = {});
    // The arena with the scene of this boss added to it.
    static void LoadBattleScene(int bossIndex, std::function<void()> callback = {});

    static bool IsLoadingScene();
    static const std::string& CurrentSceneName();

    // Of the last load by type or for a battle; loads by plain name leave it.
    static inline SceneType LastLoadSceneType = SceneType::HomeScene;
    // Once, just before the loaded scene comes alive.
    static inline std::function<void()> beforeSceneLoadedAction;
    static inline Event<> BeforeLoadNewScene;
    static inline Event<> SceneLoaded;

    // Runs once when the program starts.
    static void AutoInit();
};
