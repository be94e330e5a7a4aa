#include "core/startup/SceneSwitchManager.h"

#include "engine/Scenes.h"

void SceneSwitchManager::LoadScene(const std::string& sceneName, std::function<void()>) { Scenes::Load(sceneName); }
void SceneSwitchManager::LoadScene(SceneType, std::function<void()>) {}
void SceneSwitchManager::LoadBattleScene(int, std::function<void()>) {}
bool SceneSwitchManager::IsLoadingScene() { return false; }
const std::string& SceneSwitchManager::CurrentSceneName() { return Scenes::ActiveName(); }
void SceneSwitchManager::AutoInit() {}
