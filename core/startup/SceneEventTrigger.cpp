#include "core/startup/SceneEventTrigger.h"

#include "core/startup/SceneSwitchManager.h"

REGISTER_COMPONENT(SceneEventTrigger) {
    Field("onBeforeLoadNewScene", &SceneEventTrigger::onBeforeLoadNewScene);
    Field("onSceneLoaded", &SceneEventTrigger::onSceneLoaded);
}

void SceneEventTrigger::OnStart() {
    SceneSwitchManager::BeforeLoadNewScene.Add(this, &SceneEventTrigger::RunBefore);
    SceneSwitchManager::SceneLoaded.Add(this, &SceneEventTrigger::RunLoaded);
}

void SceneEventTrigger::RunBefore() {
    for (const ObjectCall& call : onBeforeLoadNewScene) call.Run();
}

void SceneEventTrigger::RunLoaded() {
    for (const ObjectCall& call : onSceneLoaded) call.Run();
}
